/** The edge function that confirms payments for hired agents. */
export const HIRE_FUNCTION = 'agent-pay';

export function isHire({ door }: { door?: string }) {
  return door === HIRE_FUNCTION;
}
