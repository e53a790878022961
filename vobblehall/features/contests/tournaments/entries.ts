/** The edge function that confirms entries. */
export const ENTRY_FUNCTION = 'tourney-pay';

export function isEntry({ door }: { door?: string }) {
  return door === ENTRY_FUNCTION;
}
