import { type Call, need } from '../../define.ts';

/** The caller, who must have signed in with X. */
export async function meOnX(call: Call) {
  const { kind } = await call.account();
  need(kind === 'x', 'x_only');
  return call.me();
}
