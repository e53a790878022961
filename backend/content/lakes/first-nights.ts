/** What the first neighbours ask for a night, by their lots. */
export const firstNights: [lot: number, coins: number][] = [
  [3, 1_000],
  [5, 2_500],
  [16, 1_000],
  [19, 1_000],
  [27, 2_500],
  [29, 1_000],
];
