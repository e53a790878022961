import type { MakersBoost } from '../../../../records/creations/boosts.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';
import { reloadCreations } from '../state.ts';

const NAMES: Record<MakersBoost['code'], string> = {
  mint_render: '🎨 One more render',
  mint_house: '🏠 One more house',
  feature: '⭐ Spotlight',
};

/** Buys an extra for makers. `listing` is the work that it applies to. */
export async function buyBoost(
  code: MakersBoost['code'],
  listing: number | null = null,
  button: HTMLButtonElement | null = null,
) {
  const name = NAMES[code];
  await korlPay(
    'perk',
    { code, ...(listing && { listing }) },
    button,
    `${name} is on!`,
    `Buy ${name.replace(/^\S+ /, '')}`,
  );
  await reloadCreations();
}
