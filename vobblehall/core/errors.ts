import { CLAN_LETTERS, MAX_CLAN_MEMBERS, MIN_LENGTHS } from '../../records/clans/clan.ts';
import { CALL_RATE_LIMIT } from '../../records/trading/calls.ts';
import { LIMITS, QUESTION_AHEAD, STAKE, VENTURE_LETTERS } from '../../records/trading/create.ts';
import { MAX_DUELS, MAX_ORDERS, MIN_POINTS } from '../../records/trading/desk.ts';
import { MAX_MEME_POINTS } from '../../records/trading/memes.ts';
import { pts } from '../shared/format.ts';
import { nextTime } from '../shared/next-time.ts';
import { theChain } from '../shared/real.ts';

export const ERR = {
  try_again: 'The city needs a moment. Try again.',
  maybe_done: 'The connection broke off. Look whether it is done before you try again.',
  bot_clan: 'AI clans are closed to players. Found your own clan and beat them!',
  x_only: 'Sign in with X for this.',
  in_clan: 'You are already in a clan.',
  bad_tag: `The tag needs ${MIN_LENGTHS.tag} to ${CLAN_LETTERS.tag} letters or numbers.`,
  name_taken: 'That clan name is taken.',
  tag_taken: 'That tag is taken.',
  logo_locked: 'That frame unlocks at a higher clan level.',
  bad_logo: 'Pick a shape, frame and emblem.',
  not_leader: 'Only the leader or an officer can do that.',
  no_clan: 'This clan no longer exists.',
  clan_full: `This clan is full (${MAX_CLAN_MEMBERS} members).`,
  not_in_clan: 'You are not in a clan.',
  bad_target: "That member can't be changed.",
  no_request: 'That request is gone.',
  bad_message: `Write 1 to ${CLAN_LETTERS.post} characters.`,
  bad_ticker: `The ticker needs ${VENTURE_LETTERS.ticker.least} to ${VENTURE_LETTERS.ticker.most} letters or numbers and must start with a letter.`,
  ticker_taken: 'That ticker is already taken.',
  bad_name: `Pick a name of ${VENTURE_LETTERS.name.least} to ${VENTURE_LETTERS.name.most} characters, without links.`,
  bad_pitch: `Write a pitch of ${VENTURE_LETTERS.pitch.least} to ${VENTURE_LETTERS.pitch.most} characters, without links or contract addresses.`,
  too_many: 'You reached the maximum for this. Close or sell something first.',
  bad_parts: `Pick 2 to ${LIMITS.parts} different assets with a weight above 0.`,
  own_ipo: "You can't buy shares in your own company.",
  self_follow: "You can't copy your own fund.",
  no_fund: 'This fund is closed.',
  note_open: 'You already have an open note on this asset.',
  target_side: 'A Buy target must be above the current price, a Sell target below it.',
  bad_day: `Pick a weekday at least ${QUESTION_AHEAD.hours} hours from now and at most ${QUESTION_AHEAD.weeks} weeks ahead.`,
  q_locked: 'Votes are locked for this question.',
  q_voted: 'You already voted on this question.',
  bad_stake: `Use ${STAKE.least} to ${pts(STAKE.most)} points.`,
  own_meme: "You can't buy shares in your own meme.",
  meme_cap: `You can put at most ${pts(MAX_MEME_POINTS)} points into one meme.`,
  handle_taken: 'This name is already used on another device. Pick another name or sign in with X.',
  handle_verified: 'This name belongs to a verified account. Sign in with X to use it.',
  not_your_handle: 'You are signed in with another X name. Log out to play as a guest.',
  device_missing: 'Something went wrong. Refresh the page and try again.',
  bad_handle: 'Fill in a valid X name first (letters, numbers, _).',
  not_signed_in: 'Sign in with X first.',
  not_enough_cash: 'Not enough points for this order.',
  no_position: "You don't have that position.",
  min_order: `The minimum order is ${MIN_POINTS} points.`,
  price_stale: 'The price feed is a bit behind. Try again in a minute.',
  market_closed: 'The exchange in New York is closed. Stocks are traded again once it opens.',
  price_missing: 'There is no price for this asset yet. Try again in a few minutes.',
  bad_order: 'Check the amount and try again.',
  bad_symbol: "This asset can't be traded.",
  slow_down: 'Easy, bull. Too many trades in a short time, wait a few minutes.',
  order_runs: 'One of your orders has just reached its price. Try again in a few seconds.',
  too_many_orders: `You can have ${MAX_ORDERS} open orders at most.`,
  self_duel: "You can't duel yourself.",
  too_many_duels: `You already have ${MAX_DUELS} open duels.`,
  no_round: 'There is no week running to duel in.',
  no_trader: 'Nobody here is verified with X under that name.',
  duel_over: 'This challenge is over.',
  bad_bio: 'No links, contract addresses or giveaway talk in your bio.',
  get daily_limit() {
    return `You reached ${CALL_RATE_LIMIT.aDay} calls today. Come back ${nextTime()}!`;
  },
  blocked: "You can't do that: this player blocked you.",
  clan_said_no: 'This clan has no place for you now. Try again tomorrow.',
  asked_lately: 'You asked that lately. Give it some days.',
  same_text: 'You just said that.',
  wall_pace: 'Leave some room for the others. You can write again in a while.',
  wallet_waits: 'Your wallet still waits for an answer.',
  wallet_missing: 'Open this page in your wallet app to link your wallet.',
  wallet_locked: 'Your wallet gave no account. Unlock it and try again.',
  note_check: 'No links, contract addresses or giveaway talk, please.',
};

/** A refusal by the backend. The message is its whole response. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code: string,
  ) {
    super(message);
  }
}

/** Codes of temporary errors. */
const TEMPORARY_CODES = ['try_again', 'too_slow', 'cut_off'];

/** Whether the backend has refused for good, so that a retry is useless. */
export function isRefused(failure: unknown): failure is Refusal {
  return failure instanceof Refusal && !TEMPORARY_CODES.includes(failure.code);
}

/** The code or message of any error. Those of edge functions are plain records. */
export function textOf(failure: unknown) {
  if (failure instanceof Refusal) return failure.code;
  const { message, error } = (failure ?? {}) as { message?: unknown; error?: unknown };
  return String(message ?? error ?? failure ?? '');
}

/** Finds the message for an error. Wallets and other services add words of their own to the code. */
export function findMessage(sentences: Record<string, string>, failure: unknown) {
  const codes = (textOf(failure).match(/\w+/g) ?? []).filter((word) => Object.hasOwn(sentences, word));
  const [longest = ''] = codes.sort((one, other) => other.length - one.length);
  return sentences[longest];
}

/** How browsers and wallets report that a request hasn't reached the server. */
const NETWORK_ERROR = /Failed to fetch|Load failed|NetworkError|HTTP request failed|could not connect/i;
/** How wallets report insufficient funds, some of them in a nested record. */
const INSUFFICIENT_FUNDS = /insufficient (funds|balance)|exceeds (the )?balance/i;

function fullTextOf(error: unknown) {
  const { data } = Object(error) as { data?: unknown };
  return `${textOf(error)} ${data ? textOf(data) : ''}`;
}

/** Whether a wallet has sent nothing because its balance is too low. */
export function lacksFunds(error: unknown) {
  return INSUFFICIENT_FUNDS.test(fullTextOf(error));
}

/** Rephrases technical errors of browsers and wallets for players, if they are known. */
export function rephrase(error: unknown) {
  const text = fullTextOf(error);
  if (lacksFunds(error)) return 'Not enough balance in your wallet for this payment and the gas.';
  if (/tx_timeout/.test(text))
    return `${theChain()} is slow right now. Look into your wallet before you try again.`;
  if (NETWORK_ERROR.test(text)) return 'No connection. Try again in a moment.';
}

export function errText(error: unknown, otherwise?: string) {
  const message = findMessage(ERR, error) ?? rephrase(error) ?? otherwise;
  return message || 'Something went wrong. Try again later.';
}
