import { parkRules } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkView } from '../../../../../records/worlds/zire-vivi/park.ts';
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
  v3Btn(row, '🏦 Collect', emptyTill, 'coin').disabled = !till;
  v3Btn(row, '✏️ Name & ticket', (button) => nameAndTicket(button, view), 'ghost');
  box.append(row);
}

async function nameAndTicket(button: HTMLButtonElement, view: ParkView) {
  const { name, fee } = view;
  const called = await askText({ title: 'Name of your park:', value: name, maxLength: 40, yes: 'Next' });
  if (called !== null) await askTicket(fee, view, called, button);
}

export async function askTicket(value: number, view: ParkView, name = view.name, button?: HTMLButtonElement) {
  const before = settingsOf(view);
  const { most } = parkRules.fee;
  const fee = await askNumber({
    title: `Entry ticket in coins (0 to ${most})`,
    text: 'Cheaper = more guests.',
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
  const success = (saved: typeof before) => {
    // Updated at once, as the next change is based on it.
    Object.assign(view, saved);
    return '🎢 Saved';
  };
  if (await saveForm('empire_park_set', saving, success, button)) await pkLoad(true);
}

function settingsOf({ name, fee }: ParkView) {
  return { name, fee };
}

const TIP =
  '💡 More rides and scenery bring more guests. Higher prices earn more per guest, but scare some guests away. Find the sweet spot.';

export function showNumbers(body: HTMLElement, { stats, fee, visits, mine }: ParkView) {
  const park = v3Box(body);
  kv(park, 'Rating', `${stats.rating} / 100`);
  kv(park, 'Rides', stats.rides);
  kv(park, 'Guests', `${pts(stats.guests)} a day`);
  kv(park, 'Income', `${coins(stats.per_day)} a day`);
  kv(park, 'Entry ticket', coins(fee));
  kv(park, 'Player visits', pts(visits));
  const income = v3Box(body);
  kv(income, '🎟️ Entry tickets', `${coins(stats.tickets)} a day`);
  kv(income, '🎢 Ride tickets', `${coins(stats.ride_income)} a day`);
  kv(income, '🍔 Shops & stalls', `${coins(stats.stall_income)} a day`);
  if (mine) body.append(el('p', 'cnote', TIP));
}

const EXCLUSIVE = [
  'Exclusive rides for $KORL: KORL Giant Wheel, Golden Divo Carousel, KORL Sky Drop, Inverted Coaster and the Golden Divo Coaster. They bring the most guests.',
  'Up to 2 of the same ride for coins. Want a 3rd (or more)? That one is paid in $KORL.',
  'Half of the $KORL you spend here is burned, half goes to the KORLAN treasury.',
];

export function showKorlCard(body: HTMLElement) {
  v3Box(body, '💎 $KORL in your park', 'rich').append(...EXCLUSIVE.map((text) => el('p', null, text)));
}
