/** The door of the server that takes entries. */
export const DOOR = 'tourney-pay';

/** Whether a purchase was an entry. */
export function isEntry({ door }: { door?: string }) {
  return door === DOOR;
}
