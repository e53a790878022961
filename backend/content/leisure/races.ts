/** Who drives in the city's street races, and how they end. */

/** What the race lasts for the first and the last car, in twelfths of a second. */
export const raceTimes = { first: 27, last: 39 };

/** How often a car wins, in per cent; the other places are as likely as each other. At 25, a race would cost nothing. */
export const winsWith: Record<string, number> = {
  van: 18,
  pickup: 19,
  hatch: 20,
  taxi: 20,
  sedan: 21,
  suv: 21,
  lux: 22,
  sports: 23,
  super: 24,
};

/** Three of them line up beside the player. */
export const rivals = [
  'Turbo Tom',
  'Nitro Nina',
  'Rocket Rick',
  'Diesel Dora',
  'Late Larry',
  'Hairpin Hanna',
  'Second-gear Sid',
  'Auntie Thunder',
  'Pit Stop Pete',
  'Red Light Rita',
];
