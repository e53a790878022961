/*
 * Turns a shared call into its card for the feed. `bsCard` puts together parts that the helpers
 * build from the call's fields, and adds the drawing, the note and the report button where they
 * apply. The price at the call and the current price can both be missing, so the helpers replace
 * or leave out whatever depends on them. The Chart button leads back to the page's own chart, with
 * the target marked in it.
 */
import { type SharedCall, TF } from '../../../../records/trading/calls.ts';
import { avaEl } from '../../../core/identity/avatar.ts';
import { plink } from '../../../core/identity/profile.ts';
import { lab } from '../../../core/page/prices.ts';
import { barOf, v3Btn } from '../../../panel/kit.ts';
import { SB } from '../../../shared/address.ts';
import { $, el } from '../../../shared/elements.ts';
import { ago, fmtShort, pct, sgn, usd } from '../../../shared/format.ts';
import { fireButton, isOwn, reportButton } from './answers.ts';
import { choose } from './chart.ts';

export function bsCard(call: SharedCall) {
  const card = el('article', `cbox bscard ${call.direction}`);
  card.append(headOf(call), chipsOf(call), figuresOf(call), ...progressOf(call));
  if (call.image_path) card.append(drawingOf(call, call.image_path));
  if (call.note) {
    const note = el('p', 'bsnote', call.note);
    // Players' texts are never translated.
    note.translate = call.is_bot;
    card.append(note);
  }
  const actions = el('div', 'bsacts');
  actions.append(fireButton(call));
  v3Btn(actions, 'Chart', () => showIn(call), 'ghost');
  // Players get no report button on their own calls, where `fireButton` is disabled too.
  if (!isOwn(call.handle)) actions.append(reportButton(call));
  card.append(actions);
  return card;
}

function headOf({ handle, verified, is_guest, created_at }: SharedCall) {
  const head = el('header');
  const name = el('b');
  name.append(plink(handle));
  if (verified) name.append(' ', el('span', 'vchk', '✓'));
  head.append(avaEl(handle), name, el('small', null, `${ago(created_at)}${is_guest ? ' · guest' : ''}`));
  return head;
}

function chipsOf({ symbol, direction, timeframe, ...call }: SharedCall) {
  const isBull = direction === 'bull';
  const row = el('p', 'bschips');
  row.append(
    el('b', null, lab(symbol)),
    el('i', isBull ? 'up' : 'dn', isBull ? '▲ Bullish' : '▼ Bearish'),
    el('i', null, TF[timeframe]),
  );
  // `call` holds the fields not unpacked above, among them the target and the current price.
  if (isReached({ direction, ...call })) row.append(el('i', 'done', 'Target reached'));
  return row;
}

function isReached({
  direction,
  target,
  price_now: now,
}: Pick<SharedCall, 'direction' | 'target' | 'price_now'>) {
  // An unknown price never counts as reached. With a target of 50, a bull call is reached at 50 or
  // more, a bear call at 50 or less.
  if (!now) return false;
  return direction === 'bull' ? now >= target : now <= target;
}

function figuresOf({ direction, target, price_at_call: before, price_now: now, created_at }: SharedCall) {
  const row = el('div', 'bsfigures');
  // Percent since the call: from 40 to 50 is 100 * (50 / 40 - 1) = 25. It stays undefined if
  // either price is missing, which differs from a change of 0.
  const change = before && now ? 100 * (now / before - 1) : undefined;
  const figure = (name: string, price: number | null, ...about: (Node | string)[]) => {
    const part = el('p');
    const line = el('small');
    line.append(...about);
    part.append(el('small', null, name), el('b', null, usd(price)), line);
    row.append(part);
  };
  figure('Called at', before, before ? fmtShort(created_at) : 'not recorded');
  // Seen from the caller's side: a rise of 25% is a gain of 25 for a bull call and of -25 for a
  // bear call. The gain picks the style, while the text shows the real change.
  const gain = (change ?? 0) * (direction === 'bull' ? 1 : -1);
  figure('Now', now, change === undefined ? '' : el('em', sgn(gain), pct(change)));
  // Measured from the price at the call, not from the current one: a target of 60 for a call at 40
  // is 50%.
  figure('Target', target, before ? `${pct(100 * (target / before - 1), 1)} from call` : '');
  return row;
}

/** The price's progress towards the target. */
function progressOf({ target, price_at_call: before, price_now: now }: SharedCall) {
  // The empty list adds nothing to the card when `bsCard` spreads it.
  if (!before || !now) return [];
  // One formula serves both directions, because the signs cancel out. A bear call from 50 to 40
  // with the price at 45 gives -5 / -10 = 0.5. A price that moves away from the target gives a
  // negative value.
  return [barOf((now - before) / (target - before))];
}

function drawingOf({ handle }: SharedCall, path: string) {
  const link = el('a', 'bsdrawing');
  link.href = `${SB}/storage/v1/object/public/charts/${path}`;
  link.target = '_blank';
  link.rel = 'noopener';
  const picture = el('img');
  Object.assign(picture, { loading: 'lazy', alt: `Chart drawing by ${handle}`, src: link.href });
  link.append(picture);
  return link;
}

/** Selects the call's asset, and shows the call in its chart. */
function showIn({ symbol, target }: SharedCall) {
  // Passing a level makes `choose` draw the chart with the target line, instead of the plain one.
  choose(symbol, [{ value: target, text: `target ${usd(target)}` }]);
  $('bschart')?.scrollIntoView({ behavior: 'smooth', block: 'center' });
}
