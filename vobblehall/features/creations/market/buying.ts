import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { toast } from '../../../core/message.ts';
import { verified } from '../../../core/player.ts';
import { ask, askNumber } from '../../../shared/ask.ts';
import { pts } from '../../../shared/format.ts';
import { korlWei } from '../../../shared/wei.ts';
import { join } from '../../land/join.ts';
import { mayBuy } from '../../markets/deeds/nft-market.ts';
import { whyNotGive } from '../../players/social/giving.ts';
import { crSend } from './deals.ts';

/** Returns whether the work was bought. Guests are asked to sign up first. */
export async function buy(work: CreationRecord, button: HTMLButtonElement) {
  if (!verified()) return void join();
  const limit = limitOn(work);
  if (limit) return void toast(limit);
  if (!(await mayBuy('creations', work.token ?? 0))) return;
  const title = `Buy "${work.name}" for ${pts(work.price)} $KORL?`;
  if (!work.wei || !(await ask({ title, text: 'It goes to your wallet.', yes: 'Buy', no: 'Not now' })))
    return;
  return crSend(work, { does: 'buy', wei: BigInt(work.wei) }, button, `🛒 "${work.name}" is yours!`);
}

/** Returns why the player can't pay the price, or an empty string. */
export function limitOn({ price, most }: CreationRecord) {
  return most !== undefined && (price ?? 0) > most ? limitText(most) : '';
}

function limitText(most: number) {
  if (most) return `You can pay other players up to ${pts(most)} $KORL now. It grows with your rent.`;
  return whyNotGive();
}

export async function offer(work: CreationRecord, button: HTMLButtonElement) {
  if (!verified()) return void join();
  const { my_offer: ownOffer, most } = work;
  if (most === 0) return void toast(limitText(0));
  if (!(await mayBuy('creations', work.token ?? 0, korlWei(1)))) return;
  const korl = await askNumber({
    title: 'Your offer in $KORL (the $KORL waits in the contract until they answer or you cancel):',
    text: most ? limitText(most) : '',
    ...(most && { most }),
    ...(ownOffer && { value: ownOffer }),
    yes: 'Offer',
  });
  if (korl) await crSend(work, { does: 'makeOffer', wei: korlWei(korl) }, button, '💬 Offer sent');
}

export function offerText({ my_offer: ownOffer }: CreationRecord) {
  return ownOffer ? `Change offer (${pts(ownOffer)})` : '💬 Make an offer';
}

export function cancelOffer(work: CreationRecord, button: HTMLButtonElement) {
  return crSend(work, { does: 'cancelOffer' }, button, 'Offer cancelled');
}
