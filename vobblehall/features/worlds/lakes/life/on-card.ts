import { petRules } from '../../../../../records/leisure/pets.ts';
import type { LakesLotState } from '../../../../../records/worlds/lakes/lakes.ts';
import {
  type LakesLotLife,
  likeRules,
  nightPrices,
  partyRules,
  stayRules,
} from '../../../../../records/worlds/lakes/life.ts';
import { verified } from '../../../../core/player.ts';
import { myKey } from '../../../../map/plots/identity.ts';
import { ZEZO } from '../../../../map/state.ts';
import { coins } from '../../../../panel/coins.ts';
import { disableFor } from '../../../../panel/disabled-button.ts';
import { explained } from '../../../../panel/explained.ts';
import { choiceOf, v3Box, v3Btn } from '../../../../panel/kit.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { counted, fmtClock, pts } from '../../../../shared/format.ts';
import { nextTime } from '../../../../shared/next-time.ts';
import { buttonRow } from '../../../land/card.ts';
import { whyNotPay } from '../../../land/new-land/paying.ts';
import { STREETS } from '../../../leisure/streets/street-data.ts';
import { joinParty, like, rentOut, sleepAt, startParty } from './acts.ts';
import { LKX, lkParty, lkx, lkxStay } from './life-data.ts';
import { guestsUntil } from './words.ts';

/** Invites visitors to the party at the house. */
export function inviteToParty(card: HTMLElement, { id, mine, owner }: LakesLotState) {
  const life = lkx(id);
  const party = lkParty(id);
  if (!life || !party || mine) return;
  const box = v3Box(card, `🎉 ${owner} is throwing a party!`, 'warm');
  box.append(el('p', null, guestsUntil(party)));
  const pay = life.for_party ? ` · +${life.for_party} for you` : '';
  const words = party.joined ? '🎉 You are at this party' : `🎉 Join the party${pay}`;
  v3Btn(buttonRow(box), words, (button) => joinParty(life, button)).disabled = party.joined;
}

/** Lots without a house show this, too. Their buttons explain that something has to be built first. */
export function showLife(card: HTMLElement, { id, mine, design }: LakesLotState) {
  const life = lkx(id);
  if (!life) return;
  const refusal = !design && 'house_empty';
  if (!mine) return showWays(card, life, refusal);
  showOwnParty(card, life, refusal);
  showPet(card);
  showRooms(card, life);
}

function showPet(card: HTMLElement) {
  const pet = STREETS.pets[myKey()];
  const box = v3Box(card, pet ? `${pet.icon} Your pet lives in your garden` : '🐾 Get a pet for your garden');
  const text = pet
    ? `Feed it at least every ${petRules.fedForDays} days to keep its rent bonus.`
    : 'Adopt a dog, cat or bunny. It walks around your garden and gives a rent bonus while it is fed.';
  box.append(el('p', null, text));
  v3Btn(buttonRow(box), pet ? '🍖 Feed & care' : '🐾 Adopt a pet', () => showScreen('pets'), 'ghost');
}

function showWays(card: HTMLElement, life: LakesLotLife, refusal: string | false) {
  const { likes, liked, for_like, guests, price } = life;
  const { rent, hours, guestsADay } = stayRules;
  card.append(el('p', null, `❤️ ${counted(likes, 'like')} · 🛏️ ${guests}/${guestsADay} guests today`));
  const row = buttonRow(card);
  const pay = for_like ? ` · +${for_like} for you` : '';
  const heart = v3Btn(row, liked ? '❤️ Liked today' : `❤️ Like${pay}`, (button) => like(life, button), 'ghost');
  heart.disabled = liked;
  disableFor(heart, refusal);
  const { giver, givenADay, owner } = likeRules;
  const aboutLikes = `Like a house once a day: you get ${giver} coins (${givenADay} a day), the owner ${owner}.`;
  const aboutNight = `A night here gives you +${100 * rent}% on all your rent for ${hours} hours.`;
  // Likes pay nothing until the player has played on several days.
  const note = price ? aboutNight : ZEZO.me?.can_win !== false && aboutLikes;
  if (note) card.append(el('small', null, note));
  if (!price) return;
  const stay = lkxStay();
  const isHere = stay?.lot === life.id;
  const text = isHere ? '🛏️ You are staying here' : `🛏️ Stay a night · ${coins(price)}`;
  const bed = v3Btn(row, text, (button) => sleepAt(life, button), 'ghost');
  bed.disabled = isHere;
  if (!isHere) disableFor(bed, refusal || whyNoBed(life));
}

/** Returns the error code if the player can't stay a night. */
export function whyNoBed({ guests, price, too_dear }: LakesLotLife) {
  if (!verified()) return 'sign_in';
  if (lkxStay()) return 'already_staying';
  if (guests >= stayRules.guestsADay) return 'fully_booked';
  return whyNotPay(price) || (too_dear && 'gives_too_much');
}

function showOwnParty(card: HTMLElement, life: LakesLotLife, refusal: string | false) {
  const party = lkParty(life.id);
  const { cost, hours, owner, guests, guest } = partyRules;
  if (party) {
    const box = v3Box(card, `🎉 Your party is on until ${fmtClock(party.ends_at)}`, 'warm');
    const text = `${counted(party.guests, 'guest')} so far · you get ${owner} coins per guest (max ${guests})`;
    box.append(el('p', null, text));
    // New players dance for free.
    if (party.brought) box.append(el('p', null, `+${coins(party.brought)}`));
    return;
  }
  const box = v3Box(card, '🎉 Throw a house party');
  const text = `Costs ${pts(cost)} coins, lasts ${hours} hours. Every guest pays you ${owner} coins (max ${guests} guests) and gets ${guest} coins. One party a day.`;
  const rule = 'Players count once they have played for a week. Others dance for free.';
  const isDone = LKX.d?.party_today ?? false;
  const words = isDone ? `🎉 Next party ${nextTime()}` : `🎉 Start a party · ${coins(cost)}`;
  explained(box, 'parties', text, rule);
  const start = v3Btn(buttonRow(box), words, (button) => startParty(life, button), 'ghost');
  start.disabled = isDone;
  disableFor(start, refusal || whyNotPay(cost));
}

function showRooms(card: HTMLElement, life: LakesLotLife) {
  const { likes, guests, earned, price } = life;
  const box = v3Box(card);
  const facts = el('p', 'clfacts');
  facts.append(
    el('span', null, `❤️ ${counted(likes, 'like')}`),
    el('span', null, `🛏️ ${guests}/${stayRules.guestsADay} guests today`),
    el('span', null, `🪙 ${coins(earned)} earned`),
  );
  const prices = nightPrices.map((night) => [night, night ? `${night / 1000}k` : 'Off'] as const);
  const choice = choiceOf('Price of a night', prices, price, (night) => rentOut(life, night));
  const share = 100 * stayRules.ownerGets;
  const text = `Other players sleep in your house and get +${100 * stayRules.rent}% rent for a day. You get ${share}% of the price, max ${stayRules.guestsADay} guests a day. Every like pays you ${likeRules.owner} coins.`;
  box.append(facts, el('h4', null, '🛏️ Rent it out per night'), el('small', null, text), choice);
}
