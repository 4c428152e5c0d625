/*
 * Asks for the listed atlases on creation and keeps the returned handle as a member.
 */
#include "engine/drawing/draw_ahead.h"

#include "engine/drawing/picture_field.h"
#include "engine/engine.h"

void DrawAhead::describe(ClassTable<DrawAhead>& table) { table.field("atlases", &DrawAhead::atlases_); }

void DrawAhead::created() { drawing_ = engine().pictures().drawAhead(atlases_); }
