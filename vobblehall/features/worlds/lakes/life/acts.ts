/*
 * Performs what players do with houses at Korl Lakes: like, stay a night, rent out, and start or
 * join a party. Each action goes through lkxAct, which waits for the server's answer and then for
 * a forced reload of the houses. Except for renting out, a successful answer also sets off
 * confetti. The returned promises settle after the reload, so callers that wait for them continue
 * with newer data.
 */
import type { LakesLotLife } from '../../../../../records/worlds/lakes/life.ts';
import { stayRules, worthOfNight } from '../../../../../records/worlds/lakes/life.ts';
import { confetti } from '../../../../core/confetti.ts';
import type { Answer, ArgumentsFor, Name } from '../../../../core/procedures.ts';
import { tileCard } from '../../../../map/showing.ts';
import { ZEZO } from '../../../../map/state.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { coins } from '../../../../panel/coins.ts';
import { ask } from '../../../../shared/ask.ts';
import { pts } from '../../../../shared/format.ts';
import { lkData } from '../state.ts';
import { lkxLoad } from './life-data.ts';

/** Calls the server, and reloads the houses even if it refuses: the page was stale then. */
async function lkxAct<N extends Name>(
  action: N,
  args: ArgumentsFor<N>,
  success: string | ((answer: Answer<N>) => string),
  button?: HTMLButtonElement,
) {
  const answer = await zezoAct(action, args, success, button);
  // A failed reload is ignored, because the action itself has been answered and the caller still
  // needs that answer.
  await lkxLoad(true).catch(() => {});
  // The card is shown again only after the reload, so that it can use the new data.
  if (!answer) tileCard();
  return answer;
}

/**
 * Takes an action that is already running. A refusal gives a falsy answer and no confetti.
 */
async function celebrateSuccess(act: Promise<unknown>) {
  if (await act) confetti();
}

/**
 * The owner's name is missing while the lots aren't loaded or when nobody owns the lot.
 */
function ownerOf(id: number) {
  return lkData(id)?.owner ?? 'the owner';
}

export function like({ id }: LakesLotLife, button: HTMLButtonElement) {
  const success = ({ you_got, owner_paid }: Answer<'empire_hl_like'>) => {
    // Amounts of zero drop out: 50 for the player and 0 for the owner gives "❤️ Liked! +50 coins
    // for you". With neither, the trim removes the space left at the end.
    const paid = [
      you_got && `+${pts(you_got)} coins for you`,
      owner_paid && `+${pts(owner_paid)} for ${ownerOf(id)}`,
    ];
    return ['❤️ Liked!', paid.filter(Boolean).join(', ')].join(' ').trim();
  };
  return celebrateSuccess(lkxAct('empire_hl_like', { p_id: id }, success, button));
}

export async function sleepAt({ id, price }: LakesLotLife, button: HTMLButtonElement) {
  const { me } = ZEZO;
  const percent = 100 * stayRules.rent;
  // The worth of a night is worked out only for players with rent, as the bonus is a share of it.
  const text = me?.rent
    ? `You get +${percent}% on all your rent for ${stayRules.hours} hours: about ${coins(worthOfNight(me))}.`
    : `It adds ${percent}% to your rent for ${stayRules.hours} hours, and you earn none yet. Build a shop first.`;
  const title = `Stay one night in ${ownerOf(id)}'s house for ${coins(price)}?`;
  if (!(await ask({ title, text, yes: 'Stay the night' }))) return;
  const success = `🛏️ Enjoy your stay! +${percent}% rent for ${stayRules.hours} hours.`;
  // Sends the price that the player has just agreed to, along with the house.
  await celebrateSuccess(lkxAct('empire_hl_book', { p_id: id, p_price: price }, success, button));
}

/**
 * A price of 0 takes the house off the market.
 */
export function rentOut({ id }: LakesLotLife, price: number) {
  const success = price
    ? `🛏️ Your house is for rent: ${coins(price)} a night`
    : 'Your house is no longer for rent';
  return lkxAct('empire_hl_rent_set', { p_id: id, p_price: price }, success);
}

export function startParty({ id }: LakesLotLife, button: HTMLButtonElement) {
  const success = '🎉 Party started! Tell your friends to come.';
  return celebrateSuccess(lkxAct('empire_hl_party_start', { p_id: id }, success, button));
}

/**
 * The button is optional, so a party can be joined from places without one. The coins are
 * mentioned only if there were some.
 */
export function joinParty({ id }: LakesLotLife, button?: HTMLButtonElement) {
  const success = ({ you_got }: Answer<'empire_hl_party_join'>) =>
    you_got ? `🎉 You joined! +${pts(you_got)} coins` : '🎉 You joined!';
  return celebrateSuccess(lkxAct('empire_hl_party_join', { p_id: id }, success, button));
}
