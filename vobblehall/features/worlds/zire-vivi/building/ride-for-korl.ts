import { citySale } from '../../../../../records/wallet/payments.ts';
import { type ParkCatalogItem, parkRules } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import type { Cell } from '../../../../../records/worlds/zire-vivi/ground.ts';
import { rpc } from '../../../../core/backend.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { ask } from '../../../../shared/ask.ts';
import { pts } from '../../../../shared/format.ts';
import { oneOf } from '../../../land/building-names.ts';
import { korlPay } from '../../../wallet/payments/korl-pay.ts';
import { canPayKorl } from '../../../wallet/wallet-here.ts';
import { gainsIn, gainText } from '../gains.ts';
import { pkLoad } from '../loading.ts';
import { PARK } from '../state.ts';
import { takeTool } from './hand.ts';

/** Builds a ride that is only sold for $KORL. */
export async function buyRide({ code, icon, name }: ParkCatalogItem, [x, y]: Cell) {
  const isBuilt = await korlPay(
    'park',
    { code, x, y },
    null,
    `${icon} ${name} built!`,
    `Build ${oneOf(name)}`,
  );
  await pkLoad(true).catch(() => {});
  if (isBuilt) takeTool(null);
}

/** Builds another copy of a ride, if the park already has as many as coins can buy. */
export async function buyFurther(entry: ParkCatalogItem, at: Cell) {
  if (!canPayKorl()) return;
  try {
    const { korl } = await rpc('empire_park_quote', { p_code: entry.code });
    const gain = PARK.view ? `${gainText(gainsIn(PARK.view, PARK.byCode)(entry))}. ` : '';
    const isSure = await ask({
      title: `One more ${entry.name}: ${pts(korl)} $KORL`,
      text: `${gain}You already have ${parkRules.copiesForCoins} of this ride. Number ${parkRules.copiesForCoins + 1} and up are paid in $KORL (${citySale.burned}% burned).`,
      yes: 'Pay with $KORL',
    });
    if (isSure) await buyRide(entry, at);
  } catch (error) {
    refuse(error);
  }
}
