import '../../../page/look/worlds/travel.css';
import type { KorlPerk, KorlPerks } from '../../../records/worlds/village/boosts.ts';
import { rpc } from '../../core/backend.ts';
import { verified } from '../../core/player.ts';
import { cErr } from '../../map/sync/action-errors.ts';
import { cachedAnswer } from '../../panel/answers.ts';
import { v3Box, v3Btn, v3Head } from '../../panel/kit.ts';
import { showScreen, V3P } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { fmtOwnWhen, pts } from '../../shared/format.ts';
import { showSignInPrompt } from '../land/join.ts';
import { korlPay } from './payments/korl-pay.ts';
import { paidFor } from './payments/paid-for.ts';

const PERKS = cachedAnswer('korlshop', () => rpc('empire_korl_perks_me'), { withCity: true });

export function install() {
  paidFor.after('boosts', PERKS.changed);
}

export function screen(body: HTMLElement) {
  v3Head(
    body,
    '💎 Spend $KORL',
    'Boosts and extras paid in $KORL: half is burned, half goes to the KORLAN treasury.',
  );
  if (!verified())
    return showSignInPrompt(body, 'Boosts make farms faster and works better known. Sign in to get one.');
  const part = el('div', 'cboosts');
  body.append(part);
  PERKS.show(part, (answer) => {
    showFarm(part, answer);
    showMakers(part, answer);
    showElsewhere(part);
  });
}

const PLACES = { builder: '🎨 Builder Centre', auction: '🔨 Auction House', farm: '🐔 Farm' };

/** What else players buy with it. */
function showElsewhere(part: HTMLElement) {
  const text =
    '⭐ Spotlight: open My creations in the Builder Centre and tap Spotlight on an item you own onchain. Other places to use $KORL: land on Zare Vurez, cars, boats and jets, pets, park rides, gear, Village homes, house builds and everything in the Builder market.';
  const row = el('div', 'crow');
  for (const [key, name] of Object.entries(PLACES))
    if (V3P[key]) v3Btn(row, name, () => showScreen(key), 'ghost');
  part.append(el('p', null, text), row);
}

/** Lists the boosts for makers. The Spotlight has no button here, as it is bought for a single work. */
function showMakers(part: HTMLElement, { makers }: KorlPerks) {
  const box = v3Box(part, '🎨 Builder Centre', 'cfly');
  for (const { refusal, ...boost } of makers) {
    const isSpotlight = boost.code === 'feature';
    box.append(perkRow(boost, refusal, undefined, !isSpotlight));
  }
}

function showFarm(part: HTMLElement, { perks, active }: KorlPerks) {
  const box = v3Box(part, '🐔 Farm', 'cfly');
  const hasFarm = !perks.some(({ refusal }) => refusal === 'need_vhome');
  if (!hasFarm) {
    box.append(el('p', null, 'A farm belongs to every Village home. These make it faster.'));
    v3Btn(box, '🏡 See the homes', () => showScreen('village'));
  }
  for (const { refusal, ...perk } of perks) box.append(perkRow(perk, refusal, active[perk.code], hasFarm));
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
  if (until) row.append(el('small', 'up', `Active until ${fmtOwnWhen(until)}`));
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
