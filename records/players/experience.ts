/** Experience points by source. */
export const XP = {
  checkIn: 15,
  game: 10,
  chat: 5,
  badge: 25,
  approvedMeme: 50,
  prediction: 5,
  deskTrade: 15,
  shares: 10,
  priceCall: 10,
  note: 15,
  rightNote: 30,
  question: 15,
  vote: 5,
};
