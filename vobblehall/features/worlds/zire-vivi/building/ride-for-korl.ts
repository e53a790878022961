import { citySale } from '../../../../../records/wallet/payments.ts';
import { type ParkCatalogItem, parkRules } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import type { Cell } from '../../../../../records/worlds/zire-vivi/ground.ts';
import { rpc } from '../../../../core/backend.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { ask } from '../../../../shared/ask.ts';
import { pts } from '../../../../shared/format.ts';
import { oneOf, severalOf } from '../../../land/building-names.ts';
import { korlPay } from '../../../wallet/payments/korl-pay.ts';
import { canPayKorl } from '../../../wallet/wallet-here.ts';
import { pkLoad } from '../loading.ts';
import { keepTool } from './hand.ts';

/** Builds a ride that is only sold for $KORL. */
export async function buyRide({ code, icon, name }: ParkCatalogItem, [x, y]: Cell) {
  await korlPay('park', { code, x, y }, null, `${icon} ${name} built!`, `Build ${oneOf(name)}`);
  await pkLoad(true).catch(() => {});
  keepTool();
}

/** Builds another copy of a ride, if the park already has as many as coins can buy. */
export async function buyFurther(entry: ParkCatalogItem, at: Cell) {
  if (!canPayKorl()) return;
  try {
    const { korl } = await rpc('empire_park_quote', { p_code: entry.code });
    const isSure = await ask({
      title: `You already have ${parkRules.copiesForCoins} ${severalOf(entry.name)}.`,
      text: `Number ${parkRules.copiesForCoins + 1} and up are paid in $KORL: ${pts(korl)} $KORL (${citySale.burned}% burned). Pay with $KORL?`,
      yes: 'Pay with $KORL',
    });
    if (isSure) await buyRide(entry, at);
  } catch (error) {
    refuse(error);
  }
}
