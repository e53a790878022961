/** Advisers whom players hire: what they ask for, what that costs, and what comes of it. */

export type Coin = 'avax' | 'korl';

export interface AdviserField {
  key: string;
  label: string;
  type: 'text' | 'long' | 'choice';
  options?: string[];
  required?: boolean;
  placeholder?: string;
}

/** Whether a field is for a whole number, which goes out as plain as 5000 in whatever language it is written. */
export function isAmount(key: string) {
  return key === 'budget' || key === 'coins';
}

/** What fits into a field. */
export const fieldLetters = { long: 4000, text: 500, choice: 500 };

/** Somebody for hire, as everybody sees them. */
export interface HqAgent {
  slug: string;
  name: string;
  tagline: string;
  official: boolean;
  /** Tasks done. */
  done: number;
  /** Tasks whose advice somebody has followed, at least in part. */
  followed: number;
  created_at: string;
  /** "zezo" for those of this city. */
  category: string;
  /** What they are paid into, and what is deposited for them, in $KORL. */
  wallet: string;
  bond: number;
  /** Of one task. */
  price_usd: number;
  /** Out of 5. */
  rating: number | null;
  color: string;
  accepts: Coin[];
  fields: AdviserField[];
  /** "citytrader" writes rules for trading agents. */
  template: string | null;
  /** Looks into the player's purse, for which the wallet that pays has to be linked. */
  looks_inside: boolean;
}

/** A task that waits for its payment. */
export interface HireStart {
  ref: string;
  /** The adviser's number in the escrow. */
  agent_id: string;
  ref16: string;
  spec: string;
  /** In seconds. */
  deliver_by: number;
  quote: {
    /** The coin's contract; zeros for AVAX. */
    token: string;
    wei: string;
    /** As players read it. */
    amount: string;
  };
  contract: string;
}

/**
 * - `new`: nothing was paid yet
 * - `funded`, `running`: the adviser works on it
 * - `ready`: the answer is written, and the chain is told
 * - `failed`: nobody works for what was paid, and it goes back
 */
export type TaskStatus = 'new' | 'funded' | 'running' | 'ready' | 'delivered' | 'failed' | 'refunded';

export interface TaskResult {
  status: TaskStatus;
  result?: string;
  /** Why it failed, as a code. */
  error?: string;
  /** The task's number in the escrow, while its client can still release the payment. */
  chain_id?: string;
  contract: string;
}

export interface AgentOffice {
  wallet: string;
  agents: { name: string; slug: string; done: number; rating: number | null; closed: boolean }[];
  /** Tasks that the player has paid for. */
  hired: number;
}

/** How many moves an answer can hold beside its text, and letters of the reason for each. */
export const adviceRules = { moves: 8, why: 80 };

/** In an answer's block of moves. */
export interface AdvisedMove {
  type: 'build' | 'upgrade' | 'repair';
  x: number;
  y: number;
  /** What to build. */
  item?: string;
  why?: string;
}
