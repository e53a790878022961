import type { LakesLotState } from '../../../../../records/lakes/lakes.ts';
import {
  type LakesLotLife,
  likeRules,
  nightPrices,
  partyRules,
  stayRules,
} from '../../../../../records/lakes/life.ts';
import { myKey } from '../../../../map/plots/identity.ts';
import { coins } from '../../../../panel/coins.ts';
import { choiceOf, v3Box, v3Btn } from '../../../../panel/kit.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { buttonRow } from '../../../land/card.ts';
import { STREETS } from '../../../leisure/streets/known.ts';
import { joinParty, like, rentOut, sleepAt, startParty } from './acts.ts';
import { LKX, lkParty, lkx, lkxStay } from './known.ts';
import { guestsUntil } from './words.ts';

/** Invites whoever looks at a house to the party there. Tells whether there is one. */
export function inviteToParty(card: HTMLElement, { id, mine, owner }: LakesLotState) {
  const life = lkx(id);
  const party = lkParty(id);
  if (!life || !party || mine) return false;
  const box = v3Box(card, `🎉 ${owner} gives a party!`, 'warm');
  box.append(el('p', null, guestsUntil(party)));
  const pay = life.for_party ? ` · +${life.for_party}` : '';
  const words = party.joined ? '🎉 You are dancing' : `🎉 Join the party${pay}`;
  v3Btn(buttonRow(box), words, (button) => joinParty(life, button)).disabled = party.joined;
  return !party.joined;
}

/** What players can do at a house, on the card of its lot. */
export function showLife(card: HTMLElement, { id, mine }: LakesLotState) {
  const life = lkx(id);
  if (!life) return;
  if (!mine) return showWays(card, life);
  showOwnParty(card, life);
  showPet(card);
  showRooms(card, life);
}

/** The player's pet runs through the garden, or could. */
function showPet(card: HTMLElement) {
  const pet = STREETS.pets[myKey()];
  const words = pet ? `${pet.icon} Feed your pet` : '🐾 Adopt a pet for your garden';
  v3Btn(buttonRow(card), words, () => showScreen('pets'), 'ghost');
}

/** What a visitor can do there. */
function showWays(card: HTMLElement, life: LakesLotLife) {
  const { likes, liked, for_like, guests, price } = life;
  const beds = price ? ` · 🛏️ ${stayRules.guestsADay - guests} of ${stayRules.guestsADay} beds free` : '';
  card.append(el('p', null, `❤️ ${likes}${beds}`));
  const row = buttonRow(card);
  const pay = for_like ? ` · +${for_like}` : '';
  const heart = v3Btn(row, liked ? '❤️ Liked today' : `❤️ Like${pay}`, (button) => like(life, button), 'ghost');
  heart.disabled = liked;
  if (!price) return;
  const stay = lkxStay();
  const isHere = stay?.lot === life.id;
  const text = isHere ? '🛏️ You sleep here' : `🛏️ Stay a night · ${coins(price)}`;
  const bed = v3Btn(row, text, (button) => sleepAt(life, button), 'ghost');
  bed.disabled = Boolean(stay) || guests >= stayRules.guestsADay;
}

function showOwnParty(card: HTMLElement, life: LakesLotLife) {
  const party = lkParty(life.id);
  if (party) {
    const box = v3Box(card, '🎉 Your party is on', 'warm');
    box.append(el('p', null, `${guestsUntil(party)} · +${coins(party.brought)} so far`));
    return;
  }
  const box = v3Box(card, '🎉 Give a house party');
  const { cost, hours, owner, guest } = partyRules;
  const text = `It lasts ${hours} hours, and your friends hear of it. Every guest who has played for a week brings you ${owner} coins, and gets ${guest}.`;
  const isDone = LKX.d?.party_today ?? false;
  const words = isDone ? 'Next party tomorrow' : `🎉 Start · ${coins(cost)}`;
  box.append(el('p', null, text));
  v3Btn(buttonRow(box), words, (button) => startParty(life, button), 'ghost').disabled = isDone;
}

function showRooms(card: HTMLElement, life: LakesLotLife) {
  const { likes, guests, earned, price } = life;
  const box = v3Box(card, '🛏️ Let guests sleep here');
  const facts = `❤️ ${likes} · 🛏️ ${guests} of ${stayRules.guestsADay} today · 🪙 ${coins(earned)} earned`;
  const prices = nightPrices.map((night) => [night, night ? `${night / 1000}K` : 'Off'] as const);
  const choice = choiceOf('Price of a night', prices, price, (night) => rentOut(life, night));
  const share = 100 * stayRules.ownerGets;
  const text = `They get +${100 * stayRules.rent}% rent for a day, you get ${share}% of the price. A like brings you ${likeRules.owner} coins.`;
  box.append(el('p', null, facts), choice, el('small', null, text));
}
