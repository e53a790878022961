import type { NetRefusal } from '../../../../records/agents/network.ts';
import { CERR } from '../../../map/sync/action-errors.ts';

/** For every screen where players make agents or run them. */
export function installRefusals() {
  Object.assign(CERR, REFUSALS);
}

const REFUSALS: Record<NetRefusal, string> = {
  agent_name: 'Pick a name of 2 to 24 letters, numbers, spaces, dots or dashes.',
  agent_name_taken: 'Another agent already has that name.',
  agent_role: 'Pick a role.',
  agent_look: 'Pick one of the looks and colors.',
  max_agents: 'You already run 3 agents.',
  not_your_agent: 'That is not your agent.',
  agent_wallet: 'That is not a wallet address.',
  agent_wallet_set: 'This agent already has its wallet.',
  agent_wallet_used: 'That wallet is already in use.',
  agent_wallet_first: 'Give the agent its Agent Tessel Wallet first.',
  agent_status: 'Unknown status.',
  agent_prices: 'Markup 0.5 to 5, floor 0.1 up to the markup.',
  agent_restock: 'Restock: price limit up to 150% of fair, keep 1 to 20, at most 8 rules.',
  agent_budget: 'The budget has to be a number of $KORL.',
  unknown_item: 'Unknown item.',
  shop_name: 'Pick a shop name of up to 28 characters, without links.',
  shop_plot: 'Pick one of your own plots for the shop.',
  plot_has_shop: 'There is already a shop on that plot.',
  not_a_shop: 'This agent is a trader. Make a Shopkeeper or Tycoon to run a shop.',
  agent_shop_full: 'A shop holds at most 40 items.',
  not_your_item: 'That item is not yours.',
  item_sold: 'Just sold to someone else.',
  being_sold: 'Someone is buying this right now.',
  many_purchases: '5 things that you bought are still being paid. Try again in a minute.',
  shop_closed: 'This shop is closed right now.',
  own_shop: "This is your own agent's shop.",
  no_price_yet: 'No $KORL price right now. Try again in a minute.',
};
