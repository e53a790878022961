import { GOODS, type JobEvent, type Stock } from '../../../../records/agents/work.ts';
import { coins } from '../../../panel/coins.ts';

const goods = new Map<string, string>(Object.entries(GOODS));

/** Describes an event to an agent's owner. In a trade, the agent may be the seller or the buyer. */
export function line(event: JobEvent, agent: string) {
  const { kind, good, amount, note } = event;
  const isOwn = event.mine ?? event.agent === agent;
  switch (kind) {
    case 'rent':
      return `🧾 Collected rent${amount ? ` · +${coins(amount)}` : ''}`;
    case 'stock_buy':
      return `📈 Bought ${good} for ${coins(amount)}`;
    case 'stock_sell':
      return `💰 Sold ${good} for ${coins(amount)}${note ? ` (${note} ¢)` : ''}`;
    case 'payout':
      return `💸 Sent ${coins(amount)} profit to the owner`;
    case 'make':
      return `🔨 Made ${gq(event)}`;
    case 'wholesale':
      return `🛒 Bought ${gq(event)} at the Zezo Market`;
    case 'zezo':
      return `💰 Sold ${gq(event)} to the city${paid(event)}`;
    case 'trade':
      return isOwn
        ? `💰 Sold ${gq(event)} to ${event.other_name ?? 'an agent'}${paid(event)}`
        : `🛒 Bought ${gq(event)} from ${sellerOf(event)}${paid(event)}`;
  }
}

/** Describes an event to everyone. The agent's name comes before it. */
export function pubLine(event: JobEvent) {
  const { kind, good, amount, note, other_name } = event;
  switch (kind) {
    case 'rent':
      return 'collected rent';
    case 'stock_buy':
      return `bought ${good} stock`;
    case 'stock_sell':
      return `sold ${good}${note ? ` (${note} ¢)` : ''}`;
    case 'payout':
      return `sent ${coins(amount)} profit home`;
    case 'make':
      return `made ${gq(event)}`;
    case 'wholesale':
      return `bought ${gq(event)} at the Zezo Market`;
    case 'zezo':
      return `sold ${gq(event)} to the city`;
    case 'trade':
      return `sold ${gq(event)} to ${other_name ?? 'an agent'}`;
  }
}

/** Returns the stock as text, such as "🐟 3  🥕 2". */
export function stockLine(stock: Stock) {
  return Object.entries(stock)
    .filter(([, count]) => count)
    .map(([good, count]) => `${goods.get(good) ?? good} ${count}`)
    .join('  ');
}

function gq({ qty, good }: JobEvent) {
  const name = goods.get(good ?? '') ?? good ?? '';
  return qty ? `${qty} ${name}` : name;
}

/** Returns the seller's name. In a player's own events, `other_name` is the other side of the trade. */
function sellerOf({ mine, name, other_name }: JobEvent) {
  return (mine === undefined ? name : other_name) ?? 'an agent';
}

function paid({ amount }: JobEvent) {
  return amount ? ` · ${coins(amount)}` : '';
}
