/*
 * Shows the open and the answered questions, and lets the player vote on the open ones. A load
 * reads everything first, then replaces both lists at once, unless the answer has become outdated
 * meanwhile. A vote goes through send and then loads again, so the new card shows the vote instead
 * of the ballot. Typed stakes are kept outside the cards, since each redraw discards the input
 * fields.
 */
import { type Question, STAKE, type Vote } from '../../../../records/trading/create.ts';
import { once } from '../../../core/backend.ts';
import { plink } from '../../../core/identity/profile.ts';
import { refreshDesk } from '../../../core/page/page-calls.ts';
import { sfx } from '../../../core/sounds.ts';
import { showFailure, v3Btn } from '../../../panel/kit.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { $, el } from '../../../shared/elements.ts';
import { pts, usd } from '../../../shared/format.ts';
import { numberIn, reportInvalidNumber, takeNumbers } from '../../../shared/number-input.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { player } from '../who-plays.ts';
import { isFillingIn } from './filling-in.ts';
import { offerDays } from './forms/question-form.ts';
import { qText, sideOf, voteText } from './question-text.ts';
import { readQuestions } from './read-questions.ts';
import { send } from './send.ts';
import { me } from './state.ts';

/** The player's input by question. */
const stakes = new Map<number, string>();

/**
 * Loads can overlap, so each one registers here and draws only if it is still the latest after
 * reading.
 */
const newRequest = requestOrder();

export async function qLoad() {
  offerDays();
  const { isLatest } = newRequest();
  const name = me();
  // A failed read becomes null, which is shown differently from a successful read without
  // questions.
  const found = await readQuestions(name).catch(() => null);
  const open = $('qopen');
  // While waiting, the player may have changed, a later load may have started, or the player may
  // be typing in the list.
  if (name !== me() || !isLatest() || isFillingIn(open)) return;
  if (!found) {
    open?.replaceChildren();
    if (open) showFailure(open, "Questions can't be reached right now.", qLoad);
    return;
  }
  const { asked, answered, votes } = found;
  const voteOn = ({ id }: Question) => votes.find(({ question_id }) => question_id === id);
  const none = el('p', 'cnone', 'No open questions. Ask the first one!');
  open?.replaceChildren(
    ...(asked.length ? asked.map((question) => openCard(question, voteOn(question))) : [none]),
  );
  const nothing = el('p', 'cnone', 'Answered questions show up here.');
  const done = answered.map((question) => answeredCard(question, voteOn(question)));
  $('qdone')?.replaceChildren(...(done.length ? done : [nothing]));
}

function openCard(question: Question, vote?: Vote) {
  const { handle, price_now, voters, yes_pts, no_pts, lock_at } = question;
  const card = el('article', 'cxnote');
  const about = el('small', null, 'asked by ');
  about.append(plink(handle), ` · now ${usd(price_now)} · ${voters} ${voters === 1 ? 'vote' : 'votes'}`);
  const bar = el('div', 'cxsides');
  const yes = el('i');
  // With 300 points on YES and 100 on NO the bar is 75% wide. Without votes it is 50%, which also
  // avoids dividing by zero.
  yes.style.width = `${yes_pts + no_pts ? (100 * yes_pts) / (yes_pts + no_pts) : 50}%`;
  bar.append(yes);
  card.append(el('b', null, qText(question)), about, bar);
  card.append(el('small', null, `YES ${pts(yes_pts)} pts · NO ${pts(no_pts)} pts`));
  // An existing vote comes before the lock, so it stays visible after voting ends. The ballot
  // needs neither a vote nor a lock.
  if (vote) card.append(el('p', null, voteText(vote)));
  else if (Date.parse(lock_at) <= cityNow())
    card.append(el('p', null, 'Votes are locked. The answer comes at the closing bell.'));
  else card.append(ballot(question));
  return card;
}

function ballot({ id }: Question) {
  const row = el('div', 'cxballot');
  const field = el('label', 'cfield');
  const stake = takeNumbers(el('input'), STAKE);
  Object.assign(stake, {
    value: stakes.get(id) ?? '100',
    ariaLabel: `Points, ${STAKE.least} to ${pts(STAKE.most)}`,
  });
  // Keeps the raw text, so a field the player has emptied stays empty after a redraw instead of
  // returning to 100.
  stake.oninput = () => stakes.set(id, stake.value);
  field.append(stake);
  row.append(field);
  const message = el('p');
  message.role = 'status';
  // An invalid stake ends here, before send disables the button.
  const vote = (p_side: boolean, button: HTMLButtonElement) =>
    reportInvalidNumber(stake) ||
    send({ button, message, otherwise: 'Vote failed.' }, async () => {
      await once('q_vote', { ...player(), p_id: id, p_side, p_stake: numberIn(stake) });
      sfx('click');
      refreshDesk();
      // Awaited inside the action, so sending only ends once the lists have been reloaded.
      await qLoad();
      return '';
    });
  v3Btn(row, 'YES', (button) => vote(true, button), 'yes');
  v3Btn(row, 'NO', (button) => vote(false, button), 'no');
  row.append(message);
  return row;
}

function answeredCard(question: Question, vote?: Vote) {
  const { outcome, price_end } = question;
  const card = el('article', 'cxnote');
  const answer = `Answer: ${sideOf(outcome)} · closed at ${usd(price_end)}`;
  card.append(el('b', null, qText(question)), el('small', outcome ? 'up' : 'dn', answer));
  if (vote) card.append(el('small', null, voteText(vote)));
  return card;
}
