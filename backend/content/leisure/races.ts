/** The duration for the first and the last car, in twelfths of a second. */
export const raceTimes = { first: 27, last: 39 };

/** The chance of winning in percent. All other places are equally likely. At 25, races would cost players nothing. */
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

/** Three of them race against the player. */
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
