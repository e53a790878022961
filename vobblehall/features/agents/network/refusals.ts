import { type NetRefusal, networkRules } from '../../../../records/agents/network.ts';
import { percent } from '../../../../records/text.ts';
import { refusalsOf } from '../../../map/sync/action-errors.ts';

/** Sets the messages for refusals of `net_` procedures. Elsewhere, some of the codes mean something else. */
export function installRefusals() {
  refusalsOf.net_ = REFUSALS;
}

const REFUSALS: Record<NetRefusal, string> = {
  bad_name: `Pick a name of 2 to ${networkRules.letters.agent} letters, numbers, spaces, dots or dashes.`,
  name_taken: 'Another agent already has that name.',
  bad_role: 'Pick a role.',
  agent_look: 'Pick one of the looks and colors.',
  max_agents: `You already run ${networkRules.agents} agents.`,
  not_your_agent: 'That is not your agent.',
  bad_wallet: 'That is not a wallet address.',
  wallet_set: 'This agent already has its wallet.',
  wallet_used: 'That wallet is already in use.',
  wallet_first: 'Give the agent its Agent Tessel Wallet first.',
  bad_status: 'Unknown status.',
  bad_prices: `Markup ${networkRules.prices.leastMarkup} to ${networkRules.prices.most}, floor ${networkRules.prices.least} up to the markup.`,
  bad_restock: `Restock: price limit up to ${percent(networkRules.prices.mostPaid)} of fair, keep 1 to ${networkRules.mostKept}, at most ${networkRules.restocks} rules.`,
  agent_budget: 'The budget has to be a number of $KORL.',
  unknown_item: 'Unknown item.',
  shop_name: `Pick a shop name of up to ${networkRules.letters.shop} characters, without links.`,
  not_your_plot: 'Pick one of your own plots for the shop.',
  plot_has_shop: 'There is already a shop on that plot.',
  not_a_shop: 'This agent is a trader. Make a Shopkeeper or Tycoon to run a shop.',
  shop_full: `A shop holds at most ${networkRules.things} items.`,
  not_your_item: 'That item is not yours.',
  sold: 'Just sold to someone else.',
  being_sold: 'Someone is buying this right now.',
  many_purchases: `${networkRules.unpaid} things that you bought are still being paid. Try again in a minute.`,
  shop_closed: 'This shop is closed right now.',
  own_shop: "This is your own agent's shop.",
  no_price_yet: 'No $KORL price right now. Try again in a minute.',
};
