import type { PartnerShare } from '../../../../records/money/partners.ts';
import { MAX_BUSINESS_PARTNERS, MAX_SHARED_PERCENT } from '../../../../records/money/partners.ts';
import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import type { ArgumentsFor, Name } from '../../../core/procedures.ts';
import type { Plot } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { explained } from '../../../panel/explained.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { nothingYet } from '../../../panel/nothing-yet.ts';
import { holding } from '../../../panel/promises.ts';
import { showScreen } from '../../../panel/screens.ts';
import { stableOrder } from '../../../panel/stable-order.ts';
import { ask } from '../../../shared/ask.ts';
import { itemOf } from '../../land/building-rules.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { whyNotPay } from '../../land/new-land/paying.ts';
import { plotRow } from '../../land/plot-row.ts';

const PARTNERS = cachedAnswer('partners', () => rpc('empire_partners_me'), { withCity: true });

export function screen(body: HTMLElement) {
  v3Head(body, '🤝 Partners', 'Run a business together and share the rent');
  if (!verified()) return showSignInPrompt(body);
  PARTNERS.show(body, (shares) => show(body, shares));
}

function show(body: HTMLElement, shares: PartnerShare[]) {
  const isOffer = ({ status, i_own }: PartnerShare) => status === 'invited' && !i_own;
  const offers = shares.filter(isOffer);
  if (offers.length) {
    const box = v3Box(body, 'Offers for you', 'awning');
    for (const share of stableOrder('partners', offers, ({ id }) => id)) showOffer(box, share);
  }
  const rules = [
    'Owners sell a % of a business: the partner pays once and then gets that % of its rent every time the owner collects.',
    `Max ${MAX_BUSINESS_PARTNERS} partners and ${MAX_SHARED_PERCENT}% per business.`,
    'Shares can be traded with offers, and the owner can buy a partner back for the same price.',
    'Shares paid in $KORL stay with the partner.',
  ];
  explained(body, 'partners', holding(rules));
  const box = v3Box(body, 'Your partnerships');
  const others = shares.filter((share) => !isOffer(share));
  for (const share of others) showShare(box, share);
  const hint = 'None yet. Tap one of your businesses on the map and choose "Take a partner".';
  if (!others.length) nothingYet(box, 'coffee', hint);
  v3Btn(body, '📦 Supply deals', () => showScreen('supply'), 'ghost');
}

async function act<N extends Name>(
  action: N,
  args: ArgumentsFor<N>,
  message: string,
  button: HTMLButtonElement,
) {
  await zezoAct(action, args, message, button);
  PARTNERS.changed();
}

function showOffer(box: HTMLElement, share: PartnerShare) {
  const { id, pct, owner, item, price, refusal } = share;
  const part = `${pct}% of ${owner}'s ${itemOf(item).name}`;
  const row = plotRow(box, share, part, `Price ${coins(price)}`);
  const answer = (p_accept: boolean, message: string, button: HTMLButtonElement) =>
    act('empire_partner_answer', { p_id: id, p_accept }, message, button);
  const accept = async (button: HTMLButtonElement) => {
    const isSure = !price || (await ask({ title: `Buy ${part} for ${coins(price)}?`, yes: 'Buy' }));
    if (isSure) await answer(true, '🤝 You are now a partner!', button);
  };
  disableFor(v3Btn(row, 'Accept', accept), refusal || whyNotPayPart(price));
  v3Btn(row, 'No', (button) => answer(false, 'Declined', button), 'ghost');
}

function showShare(box: HTMLElement, share: PartnerShare) {
  const { id, status, i_own, item, owner, partner, pct, price, is_kept, earned } = share;
  const { name } = itemOf(item);
  const title = i_own ? `${partner} owns ${pct}% of your ${name}` : `You own ${pct}% of ${owner}'s ${name}`;
  const state = status === 'invited' ? 'Waiting for an answer' : `Earned ${coins(earned)}`;
  const row = plotRow(box, share, title, `${state} · price ${coins(price)}`);
  const isBuyBack = i_own && status !== 'invited';
  if (isBuyBack && is_kept) return;
  const end = async (button: HTMLButtonElement) => {
    const question = isBuyBack
      ? { title: `Buy back this share for ${coins(price)}?`, yes: 'Buy back' }
      : {
          title: 'End this partnership?',
          yes: 'End it',
          no: 'Keep it',
          ...(!i_own && price && lossWarning(price)),
        };
    const args = { p_id: id, ...(i_own && { p_price: price }) };
    if (await ask(question)) act('empire_partner_end', args, 'Partnership ended', button);
  };
  const button = v3Btn(row, isBuyBack ? 'Buy back' : i_own ? 'Cancel' : 'Leave', end, 'ghost');
  disableFor(button, isBuyBack && whyNotPayPart(price, share));
}

/**
 * Returns the code of the refusal if the player can't pay for a share. Free ones need no coins. `shop` is the player's
 * own business that the share belongs to.
 */
export function whyNotPayPart(price: number, shop?: Plot) {
  return price > 0 && whyNotPay(price, false, shop);
}

function lossWarning(price: number) {
  return { text: `The ${coins(price)} that you paid stay with the owner.` };
}
