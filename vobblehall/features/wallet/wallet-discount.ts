import { rpc } from '../../core/backend.ts';

/** Whether the player's KORL Wallet takes 40 % off every price, as far as the server has told. */
export let TLWON = false;

let asked = { at: 0, answer: Promise.resolve() };

/** Asks for it, at most once a minute. */
export function tlwdLoad() {
  if (Date.now() - asked.at > 60_000) asked = { at: Date.now(), answer: read() };
  return asked.answer;
}

async function read() {
  try {
    TLWON = (await rpc<{ on: boolean }>('empire_tlw_discount_me')).on;
  } catch {
    // What was known before stands.
  }
}
