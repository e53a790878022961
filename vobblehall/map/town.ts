/** What the page knows of the town besides its map: a field for each feature that tells of something there. */
export interface Town {
  /** When the last load began; 0 makes the next one read again. */
  at: number;
}

export const V3 = { at: 0 } as Town;

type Part = Exclude<keyof Town, 'at'>;

/** How each of those fields is read. What can't be read stays as it was: a lost connection doesn't undress the town. */
export const TOWN: { [Name in Part]?: () => Promise<Town[Name]> } = {};
