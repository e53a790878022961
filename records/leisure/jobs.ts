/** People who work in each other's shops. */

export const shiftRules = {
  /** On the shop's rent, for so many hours; as long it can't be worked again. */
  rent: 0.3,
  hours: 8,
  /** For whoever works: so many on a day, with a break of minutes between two. */
  aDay: 3,
  restMinutes: 60,
  /** As parts of the shop's rent a day. Up to `most`, the owner still gains: above it, a wage would be a present. */
  wage: { least: 0.05, usual: 0.06, most: 0.1 },
  /** A shop without much rent still pays this. */
  leastWage: 100,
};

/** What a shift adds to a shop that brings so much rent a day. */
export function broughtByShift(rent: number) {
  return (shiftRules.rent * rent * shiftRules.hours) / 24;
}

/** What an owner may offer for a shift in a shop that brings so much rent a day. */
export function wagesFor(rent: number) {
  const { wage, leastWage } = shiftRules;
  const part = (share: number) => Math.max(leastWage, Math.round(share * rent));
  return { least: part(wage.least), usual: part(wage.usual), most: part(wage.most) };
}

/** Whether a shift brings an owner what it costs at least. Partners leave them the `own` part of the rent, and pay no wages. */
export function paysToHire(rent: number, own: number) {
  return Math.round(broughtByShift(rent) * own) >= wagesFor(rent).least;
}

/** One of the answer of `empire_jobs`. */
export interface JobOffer {
  x: number;
  y: number;
  /** The code of the building. */
  item: string;
  owner: string;
  /** Coins for a shift. */
  wage: number;
  /** Whether somebody can work there now, else from `next` on. */
  open: boolean;
  next: string | null;
  mine: boolean;
}

/** The answer of `empire_jobs_me`. */
export interface WorkDay {
  /** Shifts that the player may still work today. */
  left: number;
  /** Until when they rest. */
  rests_until: string | null;
}
