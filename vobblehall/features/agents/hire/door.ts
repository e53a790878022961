/** The door of the server that hears of payments for advisers. */
export const DOOR = 'agent-pay';

/** Whether a purchase was a hired adviser. */
export function isHire({ door }: { door?: string }) {
  return door === DOOR;
}
