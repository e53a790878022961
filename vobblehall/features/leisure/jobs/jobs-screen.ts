import '../../../../page/look/leisure/everyday.css';
import type { PlotTile } from '../../../../records/city.ts';
import { type JobOffer, shiftRules } from '../../../../records/leisure/jobs.ts';
import { verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { itemIcon } from '../../../panel/item-tile.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { longList } from '../../../panel/long-list.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { fillWhenLoaded } from '../../../panel/updatable-parts.ts';
import { el } from '../../../shared/elements.ts';
import { fmtClock } from '../../../shared/format.ts';
import { nextTime } from '../../../shared/next-time.ts';
import { isFixed, itemOf, paysRent } from '../../land/building-rules.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { showPlot } from '../../land/show-plot.ts';
import { BOARD, canHire, type JobBoard, nextShiftTime, offerAt, readBoard } from './board.ts';
import { dishesLeft, servesFood, stock } from './menu.ts';
import { hire, workAt } from './work.ts';

const MAX_OFFERS = 12;
const RULE = `Owners set a wage per shift. A worked shift brings the owner ${shiftRules.hours} hours of +${100 * shiftRules.rent}% rent. Each business can be worked once every ${shiftRules.hours} hours; you can work ${shiftRules.aDay} shifts a day, one per hour.`;

export function screen(body: HTMLElement) {
  v3Head(body, '💼 Jobs', 'Work shifts for wages, or hire workers for your businesses');
  const place = el('div', 'ceveryday');
  body.append(place);
  const source = { now: () => BOARD.d, read: readBoard, failure: 'The job board has blown away.' };
  fillWhenLoaded(place, source, fill, () => refreshScreen('jobs'));
}

function fill(place: HTMLElement, { offers, today }: JobBoard) {
  place.append(el('p', 'cnote', RULE));
  if (today) place.append(el('p', 'cnote', dayLine(today.left, today.rests_until)));
  else showSignInPrompt(place, 'Bosses want to know who works for them. Sign in first.');
  const others = offers.filter(({ mine }) => !mine);
  place.append(el('h4', 'cqh', 'Open jobs'));
  longList(place, 'jobs', others, MAX_OFFERS, (offer) => place.append(jobRow(offer, offer === others[0])));
  if (!others.length) place.append(el('p', 'cnone', 'No jobs right now. Check back soon.'));
  const own = Object.values(ZEZO.map).filter(isOwnShop);
  if (own.length) place.append(el('h4', 'cqh', 'Hire for your businesses'), ...own.map(shopRow));
}

function dayLine(left: number, restsUntil: string | null) {
  if (!left) return `😌 Three shifts done. New ones ${nextTime()}.`;
  const shifts = left === 1 ? '1 shift left today' : `${left} shifts left today`;
  return restsUntil ? `☕ Break until ${fmtClock(restsUntil)} · ${shifts}` : `💪 ${shifts}`;
}

function jobRow(offer: JobOffer, isFirst: boolean) {
  const { item, owner, wage } = offer;
  const row = el('section', 'cbox cjob');
  const words = el('div');
  const boss = el('small', null, owner);
  boss.translate = false;
  words.append(el('b', null, itemOf(item).name), boss, el('strong', 'gold', `${coins(wage)} per shift`));
  const look = el('button', 'cpic');
  look.type = 'button';
  look.title = 'Show it on the map';
  look.append(itemIcon(item));
  look.onclick = () => showPlot(offer);
  row.append(look, words);
  const wait = nextShiftTime(offer);
  // In this case, the line above the list has the time of the next shift.
  const isDone = BOARD.d?.today?.left === 0;
  const button = v3Btn(
    row,
    wait && !isDone ? `🕒 ${wait}` : 'Work shift',
    (pressed) => workAt(offer, pressed),
    isFirst ? undefined : 'ghost',
  );
  button.disabled = Boolean(wait) || !verified();
  return row;
}

/** Whether the shop can hire workers or serve food. */
function isOwnShop(tile: PlotTile) {
  if (!paysRent(tile) || tile.damaged_at) return false;
  // A shop that is for sale still pays the workers that it has hired.
  if (offerAt(tile)) return true;
  return !isFixed(tile) && (canHire(tile) || servesFood(tile.item ?? ''));
}

function shopRow(tile: PlotTile) {
  const code = tile.item ?? '';
  const offer = offerAt(tile);
  const row = el('section', 'cbox cjob');
  const words = el('div');
  const hires = offer ? `Hiring: ${coins(offer.wage)} per shift` : 'Not hiring';
  // The position tells several bakeries apart.
  const title = `${itemOf(code).name} · ${tile.x},${tile.y}`;
  words.append(el('b', null, title), el('small', null, hires));
  const left = dishesLeft(tile);
  if (servesFood(code))
    words.append(el('small', left ? 'up' : null, left ? `${left} on the menu` : 'Empty menu'));
  const picture = el('span', 'cpic');
  picture.append(itemIcon(code));
  const buttons = el('div', 'crow');
  const mayStay = canHire(tile) && !isFixed(tile);
  if (offer) v3Btn(buttons, mayStay ? 'Change wage' : 'Stop hiring', () => hire(tile), 'ghost');
  else if (mayStay) v3Btn(buttons, 'Hire', () => hire(tile), 'ghost');
  if (servesFood(code) && !isFixed(tile))
    v3Btn(buttons, '🍽️ Stock menu', (button) => stock(tile, button), 'ghost');
  row.append(picture, words, buttons);
  return row;
}
