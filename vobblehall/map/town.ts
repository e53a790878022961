/** City details besides the map. Each feature adds a field. */
export interface Town {
  /** When the last load started. 0 makes the next one read again. */
  at: number;
}

export const V3 = { at: 0 } as Town;

type TownField = Exclude<keyof Town, 'at'>;

/** Loads each of those fields. If that fails, the old value stays. */
export const TOWN: { [Name in TownField]?: () => Promise<Town[Name]> } = {};
