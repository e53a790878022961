import {
  AUCTION,
  type AuctionRow,
  type AuctionWin,
  lowestBid,
  type SellableItem,
} from '../../../../records/markets/auctions.ts';
import { korlSale } from '../../../../records/wallet/payments.ts';
import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { explained } from '../../../panel/explained.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { holding } from '../../../panel/promises.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { askChoice, askNumber } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { fairPrices } from '../../money/fair-prices.ts';
import { linkHere } from '../../wallet/linking.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';
import { bidOn } from './bid.ts';
import { aucItem } from './item-row.ts';
import { countdown } from './time-left.ts';

const auctions = cachedAnswer('auction', () => rpc('empire_auctions'), { follows: ['auctions', 'dealings'] });

const MAX_ITEMS = 30;

const RULES = `Every new bid must be at least ${AUCTION.raise}% higher. A bid in the last ${AUCTION.lastMinutes} minutes adds ${AUCTION.lastMinutes} minutes. The winner pays the seller directly from their wallet; the seller needs a linked wallet.`;

export function screen(body: HTMLElement) {
  const about =
    'Bid in $KORL on pets, furniture and NFT art. The highest bid wins and pays from their wallet.';
  v3Head(body, '🔨 Auction House', about);
  if (!verified()) return showSignInPrompt(body);
  auctions.show(body, ({ wallet, won, open, my_items }) => {
    if (!wallet) showLink(body);
    for (const win of won) showWin(body, win);
    const live = v3Box(body, 'Live auctions');
    const none = my_items.length ? 'No auctions right now. Start one below.' : 'No auctions right now.';
    if (!open.length) live.append(el('p', null, none));
    for (const auction of open) showAuction(live, auction);
    const own = v3Box(body, 'Sell at auction');
    if (!my_items.length) explainEmpty(own);
    for (const item of my_items.slice(0, MAX_ITEMS)) showItem(own, item, wallet);
    explained(body, 'auction', RULES);
    v3Btn(body, '💬 What you sold and bid for', () => showScreen('offers'), 'ghost');
  });
}

/** More things to auction, by the screen that has to be installed. */
const AUCTIONED = {
  partners: 'you can also sell your shares in the businesses of other players',
};

function explainEmpty(box: HTMLElement) {
  box.append(el('p', null, `You have no pets, furniture or NFT art to auction yet. ${holding([AUCTIONED])}`));
  if (V3P.partners) v3Btn(box, '🤝 How to get a share', () => showScreen('partners'), 'ghost');
}

function showLink(body: HTMLElement) {
  const box = v3Box(body);
  const line = el('small');
  box.append(el('p', null, '🔗 Link your wallet to bid or sell for $KORL.'));
  v3Btn(box, '🔗 Link my wallet', async (button) => {
    box.append(line);
    await linkHere(button, line);
    auctions.changed();
  });
}

function showWin(body: HTMLElement, { item, price, until, offer }: AuctionWin) {
  const box = v3Box(body, null, 'warm');
  const title = el('h4', null, '🎉 You won! Pay within ');
  title.append(countdown(until));
  box.append(title, aucItem(item));
  v3Btn(box, `💎 Pay ${pts(price)} $KORL`, async (button) => {
    await korlPay('offer', { listing: offer }, button, '🎉 It’s yours!', 'Pay for your auction');
    auctions.changed();
  });
}

function showAuction(box: HTMLElement, auction: AuctionRow) {
  const { id, item, start, top, bids, seller, ends_at, leader, mine } = auction;
  const row = aucItem(item);
  const price = el('em', null, `${pts(top ?? start)} $KORL`);
  const state = el('p', null, bids ? `${bids} bid${bids > 1 ? 's' : ''}` : 'Starting price');
  state.append(` · by ${seller} · ⏱️ `, countdown(ends_at));
  if (leader) state.append(' · ', el('b', 'up', 'You lead'));
  const buttons = el('div', 'crow');
  buttons.append(price);
  row.append(state, buttons);
  box.append(row);
  if (!mine) return bidButton(buttons, auction);
  if (bids) buttons.append(el('small', null, 'Your auction'));
  else v3Btn(buttons, 'Cancel', (button) => cancel(id, button), 'ghost');
}

async function cancel(p_id: number, button: HTMLButtonElement) {
  await zezoAct('empire_auction_cancel', { p_id }, 'Auction cancelled', button);
  auctions.changed();
}

function bidButton(row: HTMLElement, auction: AuctionRow) {
  const bid = async (button: HTMLButtonElement) => {
    if (await bidOn(auction, button)) auctions.changed();
  };
  const least = lowestBid(auction.start, auction.top);
  v3Btn(row, `Bid ${pts(least)}`, bid, auction.leader ? 'ghost' : '');
}

function showItem(box: HTMLElement, { kind, id, item }: SellableItem, wallet: string) {
  const row = aucItem(item);
  const buttons = el('div', 'crow');
  row.append(buttons);
  box.append(row);
  const auction = v3Btn(buttons, '🔨 Auction', (button) => sell(kind, id, button), 'ghost');
  disableFor(auction, !wallet && 'no_wallet');
}

async function sell(p_kind: string, p_id: number, button: HTMLButtonElement) {
  const fair = await fairPrices(p_kind, p_id);
  const least = Math.max(AUCTION.least, fair.least);
  const most = Math.max(least, fair.most);
  const p_start = await askNumber({
    title: `Starting price in $KORL (minimum ${pts(least)}):`,
    text: `You get ${korlSale.seller}%: ${korlSale.treasury}% goes to the treasury, ${korlSale.burned}% is burned.`,
    value: Math.min(most, Math.max(least, 1000)),
    least,
    most,
    yes: 'Next',
  });
  if (p_start === null) return;
  const lengths = AUCTION.hours.map((hours) => ({ value: hours, title: `${hours} hours` }));
  const p_hours = await askChoice({ title: 'How long does it run?' }, lengths);
  if (p_hours === null) return;
  const auction = { p_kind, p_id, p_start, p_hours };
  await zezoAct('empire_auction_create', auction, '🔨 Your auction is live!', button);
  auctions.changed();
}
