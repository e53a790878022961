/** Players can work shifts in each other's shops. */

export const shiftRules = {
  /** The bonus on the shop's rent, and for how many hours. Until then, there is no other shift in this shop. */
  rent: 0.3,
  hours: 8,
  /** Shifts per player and day, and the break between two in minutes. */
  aDay: 3,
  restMinutes: 60,
  /** As shares of the shop's daily rent. A wage above `most` would cost the owner more than the shift earns. */
  wage: { least: 0.05, usual: 0.06, most: 0.1 },
  /** The lowest wage, for shops with little rent. */
  leastWage: 100,
};

/** Coins that a shift earns for a shop with this daily rent. */
export function broughtByShift(rent: number) {
  return (shiftRules.rent * rent * shiftRules.hours) / 24;
}

/** The wages that an owner can offer in a shop with this daily rent. */
export function wagesFor(rent: number) {
  const { wage, leastWage } = shiftRules;
  const part = (share: number) => Math.max(leastWage, Math.round(share * rent));
  return { least: part(wage.least), usual: part(wage.usual), most: part(wage.most) };
}

/** Whether a shift earns the owner the lowest wage. `own` is their share of the rent, as partners pay no wages. */
export function paysToHire(rent: number, own: number) {
  return Math.round(broughtByShift(rent) * own) >= wagesFor(rent).least;
}

/** An entry of the answer of `empire_jobs`. */
export interface JobOffer {
  x: number;
  y: number;
  item: string;
  owner: string;
  wage: number;
  /** Whether a player can work there now. Otherwise, `next` is when they can. */
  open: boolean;
  next: string | null;
  mine: boolean;
}

/** The answer of `empire_jobs_me`. */
export interface WorkDay {
  left: number;
  rests_until: string | null;
}
