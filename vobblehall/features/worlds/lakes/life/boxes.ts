/*
 * Builds the boxes about life at Korl Lakes: parties, the weekly hunt, bonuses, the current stay
 * and ways to earn. Each function appends to the body it gets, and most texts take their numbers
 * from the shared rules, so a changed rule shows here too. Player data comes from LK.d, LKX.d and
 * WKH.d, which must be loaded beforehand; boxes that depend on missing data are left out or show
 * less. The buttons join a party, visit a house or move the map towards a treasure.
 */
import { DAYS_TO_COUNT } from '../../../../../records/players/invites.ts';
import { huntRules, type Treasure } from '../../../../../records/worlds/lakes/hunt.ts';
import { LO } from '../../../../../records/worlds/lakes/layout.ts';
import {
  homeRules,
  type LakesLotLife,
  likeRules,
  nextDoorRules,
  partyRules,
  stayRules,
} from '../../../../../records/worlds/lakes/life.ts';
import { v5World, zezoDraw } from '../../../../map/showing.ts';
import { ZEZO } from '../../../../map/state.ts';
import { zezoFocus } from '../../../../map/view/camera.ts';
import { coins } from '../../../../panel/coins.ts';
import { explained } from '../../../../panel/explained.ts';
import { barOf, v3Box, v3Btn } from '../../../../panel/kit.ts';
import { closePanel } from '../../../../panel/phone-panel.ts';
import { placeChecker } from '../../../../panel/where-pressed.ts';
import { el } from '../../../../shared/elements.ts';
import { fmtClock, pts } from '../../../../shared/format.ts';
import { visit } from '../looking.ts';
import { KORL_LAKES, LK, lkData } from '../state.ts';
import { joinParty } from './acts.ts';
import { isAtParty, LKX, lkPartiesNow, lkParty, lkx, lkxStay, WKH } from './life-data.ts';
import { iconOf } from './treasure-icons.ts';
import { guestsUntil, wkArea } from './words.ts';

const NO_PARTY = `No parties right now. Throw one at your own house: every guest pays you ${partyRules.owner} coins.`;

export function showParties(body: HTMLElement) {
  if (!LKX.d) return;
  const box = v3Box(body, '🎉 Parties right now', 'cfly');
  const parties = lkPartiesNow();
  if (!parties.length) box.append(el('p', null, NO_PARTY));
  for (const life of parties) box.append(partyRow(life));
}

function partyRow(life: LakesLotLife) {
  // Party and lot are looked up separately from the life, and either may be missing. The row then
  // has no guest text, or uses the house number as its name.
  const party = lkParty(life.id);
  const lot = lkData(life.id);
  const row = el('div');
  row.append(
    el('i', null, '🎉'),
    el('b', null, `${lot?.owner ?? `House ${life.id}`}'s party`),
    el('small', null, party && guestsUntil(party)),
  );
  const isThere = isAtParty(life.id);
  v3Btn(
    row,
    isThere ? 'Visit' : '🎉 Join',
    async (button) => {
      // Remembers where the player pressed before the wait begins. Joining includes a reload, and
      // a player who has gone elsewhere by then shouldn't be pulled into the house.
      const isHere = placeChecker();
      // Guests who are already at the party skip the server call. A refused join still leads on to
      // the visit.
      if (!isThere) await joinParty(life, button);
      if (isHere()) visit(life.id);
    },
    isThere ? 'ghost' : undefined,
  );
  return row;
}

/** Shows this week's treasures, with links to the places where they are hidden. */
export function showHunt(body: HTMLElement) {
  // Without spots there is nothing to search for, so the box is left out, also while the hunt
  // hasn't loaded.
  if (!WKH.d?.spots.length) return;
  const { spots, top, pays } = WKH.d;
  const found = spots.filter((spot) => spot.found).length;
  const { count, first } = huntRules;
  const box = v3Box(body, `🎯 Weekly treasure hunt · ${found}/${count} found`, 'chunt');
  // Prizes are shortened to thousands: 50000 becomes +50k.
  const prizes = first.map((prize) => `+${prize / 1000}k`).join(' / ');
  const text = `${count} things are hidden at Korl Lakes. Zoom in and tap them. ${pts(pays.each)} coins each, all ${count}: +${pts(pays.all)}. The first ${first.length} to find all ${count} win ${prizes}. New spots every Monday.`;
  // Pay below the standard amount marks a player who can't win yet, and only then is the rule
  // about days added.
  const isNew = pays.each < huntRules.each;
  const rule = `You can win once you have played on ${DAYS_TO_COUNT} days.`;
  const places = el('div', 'crow');
  for (const spot of spots) {
    const label = spot.found ? '✓ Found' : `${iconOf(spot.i)} ${wkArea(spot.u, spot.v)}`;
    // Found treasures stay in the row as disabled buttons, so the player sees the progress.
    v3Btn(places, label, () => search(spot), 'ghost').disabled = spot.found;
  }
  box.append(barOf(found, count));
  explained(box, 'hunt', text, isNew ? rule : '');
  box.append(places);
  if (top.length) box.append(el('p', null, `🏆 This week: ${top.join(', ')}`));
}

/** Cells between a treasure and the place that the link shows. */
const HINT_OFFSET = 3;

/** Shows the area around a treasure, close enough to see it in the grass. */
function search({ i, u, v }: Treasure) {
  // The world has to change first, because the focus below is a position on the lakes.
  if (ZEZO.world !== KORL_LAKES) v5World(KORL_LAKES, true);
  closePanel();
  ZEZO.zoom = 0.8;
  // The view centres beside the treasure, not on it, so the player still has to look. The index
  // picks the corner: 0 gives -3 and -3, 1 gives +3 and +3, 2 gives -3 and +3. The same treasure
  // thus leads to the same place each time.
  zezoFocus(LO + u + (i % 2 ? HINT_OFFSET : -HINT_OFFSET), LO + v + (i % 3 ? HINT_OFFSET : -HINT_OFFSET));
  zezoDraw();
}

/** Shows the bonuses from the player's own house, and from friends next door. */
export function showBonuses(body: HTMLElement) {
  showHome(body);
  showNeighbours(body);
}

/** Shows where the player sleeps tonight. */
export function showStay(body: HTMLElement) {
  // Without a current stay, nothing is added.
  const stay = lkxStay();
  if (!stay) return;
  const box = v3Box(body, `🛏️ You are staying at house ${stay.lot}`);
  box.append(el('p', null, `+${100 * stayRules.rent}% rent until ${fmtClock(stay.until)}`));
}

function showNeighbours(body: HTMLElement) {
  const nb = LKX.d?.nb;
  const { rent, most } = nextDoorRules;
  const text = `Live next to clan mates or friends: +${100 * rent}% on all your rent per friendly neighbour, up to +${100 * most}%. It works both ways, so they earn more too.`;
  const rule = `Friends follow each other. Only players count, once they have played on ${DAYS_TO_COUNT} days, while they come every week, and if they don’t share a home with you.`;
  // The bonus here is already a percentage and is printed as it is, unlike the shares from the
  // rules, which are multiplied by 100. Players without neighbours see the box too, as an
  // invitation.
  const box = v3Box(body, `🏘️ Neighbour bonus${nb?.pct ? `: +${nb.pct}% rent` : ''}`);
  if (nb?.friends.length) box.append(el('p', null, `Your neighbours: ${nb.friends.join(', ')}`));
  box.append(el('p', null, text), el('small', null, rule));
}

function showHome(body: HTMLElement) {
  // Only owners see this box, since the bonus comes from what they built.
  if (!LK.d?.lots.some(({ mine }) => mine)) return;
  const share = LKX.d?.home;
  // The share is rounded to one decimal, and Number drops a trailing zero: 0.05 becomes "5.0" and
  // then 5.
  const box = v3Box(body, `🏡 Your best home${share ? `: +${Number((100 * share).toFixed(1))}% rent` : ''}`);
  const { coinsFor1, most } = homeRules;
  const text = `Your best home raises the rent of all your businesses: by 1% for every ${coins(coinsFor1)} that you build there, up to ${100 * most}%.`;
  box.append(el('p', null, text));
}

export function showEarning(body: HTMLElement) {
  const { ownerGets, guestsADay, rent, hours } = stayRules;
  const { giver, givenADay, owner, gotADay } = likeRules;
  // The line about giving likes is false for players who can't win yet, and shown if that isn't
  // known.
  const points = [
    `Rent it out per night: other players pay you (you keep ${100 * ownerGets}%), max ${guestsADay} guests a day.`,
    `Every like from another player pays you ${owner} coins (${gotADay} a day).`,
    // New players aren't paid for likes.
    ZEZO.me?.can_win !== false &&
      `Visit other houses: every like you give pays you ${giver} coins (${givenADay} a day).`,
    `Stay a night somewhere: +${100 * rent}% on all your rent for ${hours} hours.`,
  ];
  const list = el('ul', 'cpoints');
  // Mapping a missing point to an empty array removes it, so no blank item appears in the list.
  list.append(...points.flatMap((text) => (text ? el('li', null, text) : [])));
  v3Box(body, '🪙 Earn with your house').append(list);
}

/** Returns the likes and the price of a night as a short text. */
export function aboutHouse(id: number) {
  const life = lkx(id);
  // An empty text keeps a row usable while the house's life is unknown.
  if (!life) return '';
  const { likes, price, guests } = life;
  const bed = `🛏️ ${coins(price)} a night · ${guests}/${stayRules.guestsADay} today`;
  // A price of 0 means not for rent, and then the night's price and the guest count are left out:
  // "❤️ 12 · not for rent".
  return `❤️ ${likes} · ${price ? bed : 'not for rent'}`;
}
