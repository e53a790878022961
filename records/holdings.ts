/** What a player holds of $KORL. Features that give something for it merge their own fields in. */
export interface Perks {
  /** $KORL that counts for buildings of holders. */
  hold: number;
}

declare module './city.ts' {
  interface MeRecord {
    perks?: Perks | null;
  }
}
