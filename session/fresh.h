// Whether what the client keeps of something is still what the server has.
//
//   if (recordIsUpdate) return next();
//   webserver.getRecords(*this, [this, asked = recordIsUpdate.now()](int error, const JSON& reply) {
//     if (error == 0) recordIsUpdate.isAsOf(asked);
//
// What changes while an answer is on its way stays stale, since the answer may tell how it was before.
#pragma once

class Fresh {
public:
  using Moment = int;

  explicit operator bool() const { return isFresh_; }
  void hasChanged() {
    isFresh_ = false;
    ++changes_;
  }

  Moment now() const { return changes_; }
  void isAsOf(Moment asked) { isFresh_ = asked == changes_; }

private:
  bool isFresh_ = false;
  int changes_ = 0;
};
