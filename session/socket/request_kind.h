// What becomes of a request to a game server that gets no usable answer:
//
//              the line is lost   the server gives up   nothing comes for a minute, though the line lives
//   Plain      ends with -1       ends with -1          ends with -1
//   Side       is sent again      ends with -1          ends with -1
//   Important  is sent again      is sent again         the line is dropped, so it is sent again
//   Unseen     is sent again      is sent again         waits on
#pragma once

enum class RequestKind {
  Plain,
  Side,  // moves no money, and the player can go on without it: one service that is down must not shut him out
  Important,
  Unseen,  // important, but it never brings up the box that asks for patience
};
