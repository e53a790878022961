/** The edge function that confirms payments for hired agents. */
export const DOOR = 'agent-pay';

export function isHire({ door }: { door?: string }) {
  return door === DOOR;
}
