/** The edge function that confirms entries. */
export const DOOR = 'tourney-pay';

export function isEntry({ door }: { door?: string }) {
  return door === DOOR;
}
