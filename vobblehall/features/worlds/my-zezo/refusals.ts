/** The server's error codes, with their messages. */
export const REFUSALS = {
  tax_wait: 'You already collected the tax. Come back later.',
  need_score: 'Your Zezo Score is not high enough for more land yet.',
  max_size: 'Your city already has the most land.',
  self_like: 'You can not like your own city.',
  already_liked: 'You already liked this city.',
  build_first: 'Build something first: tax comes from your city.',
  design_big: 'Your land is full. Raise your Zezo Score to unlock more land.',
  no_zezo: 'This city does not exist yet.',
};
