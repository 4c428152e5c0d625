/*
 * Matches answers to requests by message id and watches the clock. `poll` takes the connection's
 * news, calls the owner for each event and then checks for silence and due heartbeats. A null
 * `connection_` means closed, and it stays so, since the connection is made in the constructor
 * alone.
 */
#include "session/socket/pomelo_client.h"

#include <algorithm>

#include "engine/time/clock.h"

using pomelo::MessageType;

PomeloClient::PomeloClient(const Clock& clock, const ServerAddress& server, const TlsSettings& tls)
    : clock_(clock), connection_(std::make_unique<Connection>(server, tls)), since_(clock.realTime()) {}

void PomeloClient::request(const std::string& route, std::string body, Answer answer) {
  if (!connection_) return answer(nullptr);
  answers_[++lastId_] = std::move(answer);
  connection_->send({MessageType::Request, lastId_, route, std::move(body)});
}

void PomeloClient::notify(const std::string& route, std::string body) {
  if (connection_) connection_->send({MessageType::Notify, 0, route, std::move(body)});
}

void PomeloClient::close() {
  connection_.reset();
  answers_.clear();
}

void PomeloClient::poll() {
  if (!connection_) return;
  const Connection::News news = connection_->take();
  // Until the handshake is answered, `since_` stays at the start, so a trickle of bytes cannot
  // stretch `connectTimeout`.
  if (ready_ && news.heard) since_ = clock_.realTime();
  for (const Connection::Event& event : news.events) {
    if (!connection_) return;
    tell(event);
  }
  if (connection_) watchTime();
}

void PomeloClient::tell(const Connection::Event& event) {
  switch (event.kind) {
    case Connection::Event::Ready: return welcome(event.document);
    case Connection::Event::Push: return pushed(event.text, event.document);
    case Connection::Event::Lost: return lose(event.text);
    case Connection::Event::Answer:
      // Taken out before it is called, since the call may close the client and clear the map.
      if (const auto answer = answers_.extract(event.id)) answer.mapped()(event.document);
  }
}

void PomeloClient::welcome(const JSON& handshake) {
  ready_ = true;
  since_ = clock_.realTime();
  interval_ = std::max(handshake["sys"]["heartbeat"].d(), 0.0);
  nextHeartbeat_ = since_ + interval_;
  ready(handshake);
}

void PomeloClient::watchTime() {
  const double now = clock_.realTime();
  // An interval of 3 allows 6 seconds of silence; 0 turns the watch off.
  const double patience = ready_ ? 2 * interval_ : connectTimeout;
  if (patience > 0 && now - since_ > patience)
    return lose(ready_ ? "nothing heard from the server" : "no answer to the handshake in time");

  if (!ready_ || interval_ == 0 || now < nextHeartbeat_) return;
  connection_->sendHeartbeat();
  // Due at 10 with an interval of 3: sent at 10.2, the next is due at 13; sent at 14, at 17.
  nextHeartbeat_ += interval_;
  if (nextHeartbeat_ <= now) nextHeartbeat_ = now + interval_;  // no burst of them after a long frame
}

void PomeloClient::lose(const std::string& reason) {
  // Closed first, so `lost` finds `isOpen` false and no answers left.
  close();
  lost(reason);
}
