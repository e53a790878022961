import '../../../page/look/worlds/travel.css';
import type { KorlPerk, KorlPerks } from '../../../records/worlds/village/boosts.ts';
import { rpc } from '../../core/backend.ts';
import { verified } from '../../core/player.ts';
import { cErr } from '../../map/sync/action-errors.ts';
import { answerFor } from '../../panel/answers.ts';
import { v3Box, v3Btn, v3Head } from '../../panel/kit.ts';
import { showScreen, V3P } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { fmtOwnShort, pts } from '../../shared/format.ts';
import { askToJoin } from '../land/join.ts';
import { korlPay } from './payments/korl-pay.ts';
import { paidFor } from './payments/paid-for.ts';

const PERKS = answerFor('korlshop', () => rpc('empire_korl_perks_me'), { withCity: true });

export function install() {
  paidFor.after('boosts', PERKS.changed);
}

export function screen(body: HTMLElement) {
  v3Head(body, '💎 Spend $KORL', 'Boosts for your farm and your creations');
  if (!verified())
    return askToJoin(body, 'Boosts make farms faster and works better known. Sign in to get one.');
  const part = el('div', 'cboosts');
  body.append(part);
  PERKS.show(part, (answer) => {
    showFarm(part, answer);
    showMakers(part, answer);
    showElsewhere(part);
  });
}

function showElsewhere(part: HTMLElement) {
  const box = v3Box(part, '💎 More for your $KORL');
  const text = 'Players auction what they own. Homes, cars, pets and rides on every map cost $KORL, too.';
  const row = el('div', 'crow');
  if (V3P.auction) v3Btn(row, '🔨 Auction House', () => showScreen('auction'), 'ghost');
  v3Btn(row, '💎 Everything for $KORL', () => showScreen('menu_korl'), 'ghost');
  const burned = 'Half of what the city gets for a boost is burned, half goes to the KORLAN treasury.';
  box.append(el('p', null, text), row, el('small', null, burned));
}

/** Lists the boosts for makers. The Spotlight has no button here, as it is bought for a single work. */
function showMakers(part: HTMLElement, { makers }: KorlPerks) {
  const box = v3Box(part, '🎨 Builder Centre', 'cfly');
  for (const { refusal, ...boost } of makers) {
    const isSpotlight = boost.code === 'feature';
    box.append(perkRow(boost, refusal, undefined, !isSpotlight));
  }
  box.append(el('p', null, 'The Spotlight waits under each of your creations that is onchain.'));
  v3Btn(box, '🎨 To your creations', () => showScreen('builder'), 'ghost');
}

function showFarm(part: HTMLElement, { perks, active }: KorlPerks) {
  const box = v3Box(part, '🐔 Farm', 'cfly');
  const hasFarm = !perks.some(({ refusal }) => refusal === 'need_vhome');
  if (!hasFarm) {
    box.append(el('p', null, 'A farm belongs to every Village home. These make it faster.'));
    v3Btn(box, '🏡 See the homes', () => showScreen('village'));
  }
  for (const { refusal, ...perk } of perks) box.append(perkRow(perk, refusal, active[perk.code], hasFarm));
  if (hasFarm) v3Btn(box, '🐔 To your farm', () => showScreen('farm'), 'ghost');
}

interface Offered extends Omit<KorlPerk, 'code' | 'refusal'> {
  code: string;
}

/** `until` is null for a boost that only starts with the next work. */
function perkRow(
  { code, icon, name, blurb, korl }: Offered,
  refusal: string | null,
  until: string | null | undefined,
  canBuy: boolean,
) {
  const row = el('div');
  row.append(el('i', null, icon), el('b', null, name), el('small', null, blurb));
  if (until) row.append(el('small', 'up', `Runs until ${fmtOwnShort(until)}`));
  else if (until === null) row.append(el('small', 'up', 'Waits for what you start next'));
  if (!canBuy) return row;
  if (refusal) {
    row.append(el('small', null, cErr(refusal)));
    return row;
  }
  const buy = (button: HTMLButtonElement) =>
    korlPay('perk', { code }, button, `${icon} ${name} is on!`, `Buy ${name}`);
  v3Btn(row, `💎 ${pts(korl)} $KORL`, buy, 'ghost');
  return row;
}
