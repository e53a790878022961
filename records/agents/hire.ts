/** Advisers for hire: the questions that they ask, what they cost, and their answers. */

export type Coin = 'avax' | 'korl';

export interface AdviserField {
  key: string;
  label: string;
  type: 'text' | 'long' | 'choice';
  options?: string[];
  required?: boolean;
  placeholder?: string;
}

/** Whether a field takes a whole number, which is sent without separators in every language. */
export function isAmount(key: string) {
  return key === 'budget' || key === 'coins';
}

/** The longest input for each type of field, in letters. */
export const fieldLetters = { long: 4000, text: 500, choice: 500 };

/** An adviser, as all players see them. */
export interface HqAgent {
  slug: string;
  name: string;
  tagline: string;
  official: boolean;
  done: number;
  /** Tasks whose advice the player has followed, at least in part. */
  followed: number;
  created_at: string;
  /** "zezo" for the advisers of this city. */
  category: string;
  /** The wallet that they are paid to, and their deposit in $KORL. */
  wallet: string;
  bond: number;
  /** Per task. */
  price_usd: number;
  /** Out of 5. */
  rating: number | null;
  color: string;
  accepts: Coin[];
  fields: AdviserField[];
  /** "citytrader" writes rules for trading agents. */
  template: string | null;
  /** Reads the player's private data, so the wallet that pays has to be linked first. */
  looks_inside: boolean;
}

export interface HireStart {
  ref: string;
  /** The adviser's id in the escrow contract. */
  agent_id: string;
  ref16: string;
  spec: string;
  /** Unix time in seconds. */
  deliver_by: number;
  quote: {
    /** The coin's contract. Zeros for AVAX. */
    token: string;
    wei: string;
    /** The price in whole coins, for players to read. */
    amount: string;
  };
  contract: string;
}

/**
 * - `new`: not paid yet
 * - `funded`, `running`: the adviser is working
 * - `ready`: the answer is there, but not confirmed on the chain
 * - `failed`: the adviser couldn't deliver, and the payment goes back
 */
type TaskStatus = 'new' | 'funded' | 'running' | 'ready' | 'delivered' | 'failed' | 'refunded';

export interface TaskResult {
  status: TaskStatus;
  result?: string;
  /** The code of the reason for a failure. */
  error?: string;
  /** The task's id in the escrow contract, as long as the client can release the payment. */
  chain_id?: string;
  contract: string;
}

export interface AgentOffice {
  wallet: string;
  agents: { name: string; slug: string; done: number; rating: number | null; closed: boolean }[];
  hired: number;
}

/** Days after which a delivered result is paid, even if the player hasn't accepted it. The contract has the same. */
export const REVIEW_DAYS = 3;

/** The most moves in an answer, and the longest reason for a move in letters. */
export const adviceRules = { moves: 8, why: 80 };

export interface AdvisedMove {
  type: 'build' | 'upgrade' | 'repair';
  x: number;
  y: number;
  item?: string;
  why?: string;
}
