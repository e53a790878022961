import { type Call, need } from '../../define.ts';

/** The player, for what is open only to names that X vouches for. */
export async function meOnX(call: Call) {
  const { kind } = await call.account();
  need(kind === 'x', 'x_only');
  return call.me();
}
