import { taxes } from '../../../../records/money/taxes.ts';
import { GIFT, type Gift, MAX_LENGTHS } from '../../../../records/players/profiles.ts';
import { verified } from '../../../core/player.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { amountField, emptyAmount } from '../../../panel/amount-field.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { reportInvalidNumber } from '../../../shared/number-input.ts';
import { confirmPayment } from '../../land/new-land/paying.ts';
import { whyNotGive } from '../social/giving.ts';

const MAX_SHOWN = 5;

/** Shows the latest gifts on the player's own profile, and a form to send one on others. */
export function v7Gifts(
  body: HTMLElement,
  handle: string,
  isMine: boolean,
  { got = [], most }: { got?: Gift[] | undefined; most?: number | null | undefined },
) {
  if (!verified()) return;
  if (!isMine) sendGift(v3Box(body, '🎁 Send a gift'), handle, Math.min(GIFT.most, most ?? GIFT.most));
  else if (got.length) showGifts(v3Box(body, '🎁 Gifts you got'), got);
}

function showGifts(box: HTMLElement, got: Gift[]) {
  const list = el('div', 'clines');
  for (const { from, note, coins: amount } of got.slice(0, MAX_SHOWN)) {
    const row = el('div');
    row.append(el('i', null, '🎁'), el('b', null, from), el('em', 'gold', `+${pts(amount)}`));
    if (note) {
      const text = el('small', null, note);
      text.translate = false;
      text.dataset.noicon = '';
      row.append(text);
    }
    list.append(row);
  }
  box.append(list);
}

function sendGift(box: HTMLElement, handle: string, most: number) {
  if (most < GIFT.least) return box.append(el('p', null, whyNotGive(handle)));
  const rule = `Send coins to ${handle}. ${pts(GIFT.least)} to ${pts(most)} coins per gift; ${taxes.gift}% of every gift disappears.`;
  const form = el('form', 'crow cgift');
  form.dataset.about = handle;
  const readAmount = amountField(form, 'Coins', { least: GIFT.least, most }, 'Coins to gift');
  const field = el('label', 'cfield');
  const note = el('input');
  Object.assign(note, { maxLength: MAX_LENGTHS.note, placeholder: 'Note (optional)', autocomplete: 'off' });
  note.ariaLabel = 'Note';
  field.append(note);
  form.append(field);
  const button = v3Btn(form, 'Send', () => form.requestSubmit());
  form.onsubmit = async (event) => {
    event.preventDefault();
    if (reportInvalidNumber(form)) return;
    const p_amount = readAmount();
    if (!(await confirmPayment(p_amount, { title: `Send ${coins(p_amount)} to ${handle}?`, yes: 'Send' })))
      return;
    const onSuccess = ({ to, got }: { to: string; got: number }) => {
      emptyAmount('Coins to gift');
      form.reset();
      return `🎁 Sent! ${to} gets ${coins(got)}`;
    };
    const args = { p_handle: handle, p_amount, p_note: note.value.trim() || null };
    await zezoAct('empire_gift', args, onSuccess, button);
  };
  box.append(el('p', null, rule), form);
}
