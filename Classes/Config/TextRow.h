#pragma once
#include "Table.h"

// The record of all tables that hold nothing but numbered texts.
struct TextRow {
    int id = 0;
    TextGroup text;

    static Columns columns() { return {{"id", &TextRow::id}, {"text", &TextRow::text}}; }
};
