import type { MeRecord } from '../../../records/city.ts';
import { lockBoosts, MIN_HELD, TIERS } from '../../../records/wallet/holdings.ts';
import { walletDiscount } from '../../../records/wallet/payments.ts';
import { barOf, linkOut, v3Btn } from '../../panel/kit.ts';
import { showScreen, V3P } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { v3s } from '../../shared/format.ts';
import { hasExchange } from '../../shared/real.ts';
import { buttonRow } from '../land/card.ts';
import { TLWON, tlwdLoad } from './wallet-discount.ts';

export function showPower(part: HTMLElement, me: MeRecord) {
  part.append(card(me));
  if (V3P.coinshop) tlwdLoad();
}

function card({ perks }: MeRecord) {
  const { tier, hold, lockmult, wallet } = perks ?? { tier: 0, hold: 0, lockmult: 1, wallet: null };
  const current = TIERS[tier - 1];
  const box = el('section', 'cbox');
  box.append(
    el('small', null, '$KORL power'),
    el('h4', null, current ? `${current.name} · ${percent(current.rent)} rent` : 'No tier yet'),
    ...tierProgress(tier, hold, Boolean(wallet)),
    perkList([
      ['Rent bonus', current ? percent(current.rent) : `from ${v3s(MIN_HELD.rent)}`, Boolean(current)],
      [
        'More plots',
        current?.plots ? `+${current.plots}` : `from ${v3s(MIN_HELD.plots)}`,
        Boolean(current?.plots),
      ],
      Boolean(SETTINGS.cityLock) && [
        'Lock boost',
        lockmult > 1 ? `×${lockmult}` : `up to ×${lockBoosts.long.mult}`,
        lockmult > 1,
      ],
      isOnPlatform() && ['Bourseway fee', feeOf(hold) ?? 'down to 0.60%', Boolean(feeOf(hold))],
      V3P.coinshop && ['Wallet discount', `${Math.round(100 * walletDiscount.share)}% off`, TLWON],
    ]),
  );
  const buttons = buttonRow(box);
  v3Btn(buttons, wallet ? 'Holder perks' : 'Link my wallet', () => showScreen('holder'), 'ghost');
  const token = SETTINGS.korlToken;
  if (token && hasExchange()) linkOut(buttons, 'Buy $KORL', `/trade/?chain=avax&token=${token}`);
  return box;
}

/** The platform doesn't accept play money. */
function isOnPlatform() {
  return Boolean(SETTINGS.platform) && SETTINGS.chainNetwork !== 'local';
}

function percent(share: number) {
  return `+${Math.round(100 * share)}%`;
}

/** Shows the progress to the next tier. */
export function tierProgress(tier: number, hold: number, isLinked: boolean) {
  const next = TIERS[tier];
  const counted = `${v3s(hold)} $KORL counted.`;
  if (!next) return [el('small', null, `Top tier. ${counted}`)];
  const lower = TIERS[tier - 1]?.hold ?? 0;
  const share = (hold - lower) / (next.hold - lower);
  const bar = barOf(Math.max(0.03, share));
  const plots = next.plots ? `, +${next.plots} plots` : '';
  const missing = v3s(Math.max(0, next.hold - hold));
  const text = isLinked
    ? `${counted} ${missing} more for ${next.name}: ${percent(next.rent)} rent${plots}.`
    : `Link the wallet that holds your $KORL. From ${v3s(MIN_HELD.rent)} $KORL every business pays more rent.`;
  return [bar, el('small', null, text)];
}

const fees: [hold: number, fee: string][] = [
  [2_000_000, '0.60%'],
  [1_000_000, '0.70%'],
  [500_000, '0.80%'],
  [100_000, '0.90%'],
];

/** The player's fee on the platform's exchange. Undefined below the first tier. */
function feeOf(hold: number) {
  return fees.find(([from]) => hold >= from)?.[1];
}

type Perk = [name: string, value: string, isOn: boolean];

/** Skips perks whose feature isn't installed. */
function perkList(perks: (Perk | false | undefined)[]) {
  const list = el('div', 'cperks');
  for (const perk of perks) {
    if (!perk) continue;
    const [name, value, isOn] = perk;
    const tile = el('span', isOn ? 'on' : null, name);
    tile.append(el('b', null, value));
    list.append(tile);
  }
  return list;
}
