import type { MeRecord } from '../../../records/city.ts';
import { HQ_LEVELS, HQ_RENT, MIN_DONATION, type OwnClan } from '../../../records/clans/own-clan.ts';
import { CLAN_DISCOUNT } from '../../../records/land/land-price.ts';
import { coinsFromBonus } from '../../../records/rent.ts';
import { percent } from '../../../records/text.ts';
import { isX } from '../../core/player.ts';
import { cgGo } from '../../map/showing.ts';
import type { Plot } from '../../map/state.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { amountField, emptyAmount } from '../../panel/amount-field.ts';
import { coins } from '../../panel/coins.ts';
import { barOf, v3Box, v3Btn } from '../../panel/kit.ts';
import { hasEntry } from '../../panel/menu/menu.ts';
import { el } from '../../shared/elements.ts';
import { reportInvalidNumber } from '../../shared/number-input.ts';
import { lotPicture } from '../land/lot-picture.ts';
import { landToClaim } from '../land/new-land/free-land.ts';
import { showPlot } from '../land/show-plot.ts';
import { showLoans } from './loans.ts';
import { showBlock } from './show-block.ts';
import { ONLY_X, signInButton } from './tab/access.ts';

export function screen(body: HTMLElement, me: MeRecord) {
  const { clan } = me;
  if (clan) {
    showClan(body, clan, me);
    showHouse(body, clan, me);
  } else invite(body);
  // Former members still pay back their loans.
  if (clan || me.loans.length) showLoans(body, me);
}

function invite(body: HTMLElement) {
  const box = v3Box(body, null, 'awning');
  const text = `Clan members get their own district with ${percent(CLAN_DISCOUNT)} cheaper land, a shared HQ that boosts everyone's rent, and they can lend each other coins.`;
  const header = el('header', 'cth');
  header.append(el('b', null, 'Better together'), el('small', null, text), houseOf(4));
  box.append(header);
  if (!hasEntry('clans')) return;
  if (isX()) return void v3Btn(box, 'Find a clan', () => cgGo('clans:find'));
  box.append(el('p', null, ONLY_X));
  signInButton(box);
}

function houseOf(level: number) {
  const item = level <= 1 ? 'hq1' : level <= 3 ? 'hq2' : 'hq3';
  return lotPicture({ x: 0, y: 0, handle: '', item });
}

function showClan(body: HTMLElement, { name, tag, hq_level, block }: OwnClan, me: MeRecord) {
  const box = v3Box(body, null, 'rich');
  const header = el('header', 'cth');
  const title = el('b', null, `${name} [${tag}]`);
  title.translate = false;
  header.append(title, el('small', null, `Your clan · HQ level ${hq_level}`), houseOf(hq_level));
  box.append(header);
  v3Btn(box, '⚔️ Battle, members and wall', () => cgGo('clans:mine'), 'ghost');
  if (block === null) return explainDistricts(box, tag, landToClaim(me));
  const text = `Your district is block ${block}. Land there costs ${percent(CLAN_DISCOUNT)} less and only your clan can build in it.`;
  box.append(el('p', null, text));
  v3Btn(box, 'Show our district', () => showBlock(block), 'ghost');
}

/** Explains how to found a district. There may be no empty block left. */
function explainDistricts(box: HTMLElement, tag: string, plot?: Plot) {
  const choice = `"Claim this block as the ${tag} clan district"`;
  const instructions = `Select a plot in an empty block on the map and choose ${choice} to found it.`;
  box.append(el('p', null, `No district yet. ${plot ? instructions : 'No block is empty right now.'}`));
  if (plot) v3Btn(box, 'Show me', () => showPlot(plot), 'ghost');
}

function showHouse(body: HTMLElement, { hq, hq_level }: OwnClan, me: MeRecord) {
  const box = v3Box(body, 'Clan HQ');
  const next = HQ_LEVELS[hq_level];
  const gain = coinsFromBonus(HQ_RENT, me);
  const forMe = gain ? ` For you, that is about ${coins(gain)} a day.` : '';
  box.append(el('p', null, `Each HQ level gives every member +${100 * HQ_RENT}% rent.${forMe}`));
  if (!next) {
    box.append(el('p', 'up', 'Max level reached.'));
    return;
  }
  box.append(el('small', null, `${coins(hq)} of ${coins(next)} for level ${hq_level + 1}.`), barOf(hq, next));
  const row = el('div', 'crow');
  const amount = amountField(row, 'Coins', { least: MIN_DONATION });
  v3Btn(row, 'Contribute', (button) => {
    if (reportInvalidNumber(row)) return;
    const onSuccess = () => {
      emptyAmount('Coins');
      return '🏰 Thanks! The HQ grows.';
    };
    return zezoAct('empire_hq_give', { p_amount: amount() }, onSuccess, button);
  });
  box.append(row);
}
