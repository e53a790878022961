import { parkRules } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkView } from '../../../../../records/worlds/zire-vivi/park.ts';
import { bestTicket, placedIn } from '../../../../../records/worlds/zire-vivi/visitors.ts';
import { rpc } from '../../../../core/backend.ts';
import { saveForm } from '../../../../map/sync/forms.ts';
import { coins } from '../../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { kv } from '../../../../panel/label-row.ts';
import { askNumber, askText } from '../../../../shared/ask.ts';
import { el } from '../../../../shared/elements.ts';
import { pts, timeUntil } from '../../../../shared/format.ts';
import { figuresOf } from '../../../money/earning/figures.ts';
import { pkLoad } from '../loading.ts';
import { PARK } from '../state.ts';
import { emptyTill } from '../till.ts';
import { isTillFull } from './next-step.ts';

export function showTill(body: HTMLElement, view: ParkView) {
  const { till, stats, full_at } = view;
  const isFull = isTillFull(view);
  const box = v3Box(body, isFull ? '🏦 Your till is full' : '🏦 Your till');
  figuresOf(box, {
    'In the till': till,
    'A day brings': stats.per_day,
    ...(full_at && !isFull && { 'Full in': timeUntil(full_at) }),
  });
  const row = el('div', 'crow');
  v3Btn(row, `🏦 Collect ${coins(till)}`, emptyTill, 'coin').disabled = !till;
  v3Btn(row, '✏️ Name & ticket', (button) => nameAndTicket(button, view), 'ghost');
  box.append(row);
}

async function nameAndTicket(button: HTMLButtonElement, view: ParkView) {
  const { name, fee } = view;
  const called = await askText({ title: 'Name of your park', value: name, maxLength: 40, yes: 'Next' });
  if (called !== null) await askTicket(fee, view, called, button);
}

export async function askTicket(value: number, view: ParkView, name = view.name, button?: HTMLButtonElement) {
  const before = settingsOf(view);
  const { most } = parkRules.fee;
  const best = bestTicket(placedIn(view.items, PARK.byCode));
  const advice = best ? `It brings most at ${coins(best)}.` : 'Cheaper = more guests.';
  const fee = await askNumber({
    title: 'Entry ticket in coins',
    text: `0 to ${most}, for guests of the city and players who visit. ${advice}`,
    value,
    least: 0,
    most,
    yes: 'Save',
  });
  if (fee === null) return;
  const form = { before, here: { name, fee } };
  const read = async () => settingsOf(await rpc('empire_park_view', { p_handle: '' }));
  const args = (settings: typeof before) => ({ p_name: settings.name || null, p_fee: settings.fee });
  const saving = { form, read, args, words: ['name', 'fee'] as const };
  const said = (saved: typeof before) => {
    // Updated at once, as the next change is based on it.
    Object.assign(view, saved);
    return '🎢 Saved';
  };
  if (await saveForm('empire_park_set', saving, said, button)) await pkLoad(true);
}

function settingsOf({ name, fee }: ParkView) {
  return { name, fee };
}

const TIP =
  '💡 More rides and scenery bring more guests. Higher prices earn more per guest, but scare some guests away. Find the sweet spot.';

export function showNumbers(body: HTMLElement, { stats, fee, visits, mine }: ParkView) {
  const box = v3Box(body, '⭐ The park in numbers');
  kv(box, 'Rating', `${stats.rating} / 100`);
  kv(box, 'Rides', stats.rides);
  kv(box, 'Guests', `${pts(stats.guests)} a day`);
  kv(box, 'Player visits', pts(visits));
  kv(box, 'Entry ticket', coins(fee));
  kv(box, 'Income', `${coins(stats.per_day)} a day`);
  kv(box, '🎟️ Entry tickets', `${coins(stats.tickets)} a day`);
  kv(box, '🎢 Ride tickets', `${coins(stats.ride_income)} a day`);
  kv(box, '🍔 Shops & stalls', `${coins(stats.stall_income)} a day`);
  if (mine) box.append(el('p', null, TIP));
}

const EXCLUSIVE = [
  'Exclusive rides for $KORL: KORL Giant Wheel, Golden Divo Carousel, KORL Sky Drop, Inverted Coaster and the Golden Divo Coaster. They bring the most guests.',
  'Up to 2 of the same ride for coins. Want a 3rd (or more)? That one is paid in $KORL.',
  'Half of the $KORL you spend here is burned, half goes to the KORLAN treasury.',
];

export function showKorlCard(body: HTMLElement) {
  v3Box(body, '💎 $KORL in your park', 'rich').append(...EXCLUSIVE.map((text) => el('p', null, text)));
}
