import type { BurnResult } from '../../../../records/wallet/burns.ts';
import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { sfx } from '../../../core/sounds.ts';
import { hdr } from '../../../core/token.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { callEdgeFunction } from '../../../shared/edge.ts';
import { say } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { chainName } from '../../../shared/real.ts';
import { WS } from '../../money/wall-street-news.ts';
import { ADB } from '../korl-balance.ts';
import { BURNS } from './latest-burns.ts';
import { forgetBurn, sentBurns } from './sent-burns.ts';

const RETRY_DELAY_MS = 4000;
const MAX_RETRIES = 4;

export const FINISH = 'Finish my last burn';

/**
 * Claims what a burn has bought, with a few retries, and reports the progress in `line`. Rejects if the server hasn't
 * counted the burn.
 */
export async function burnRedeem(tx: string, line: HTMLElement, tries = 0): Promise<BurnResult> {
  const code = sentBurns().find((burn) => burn.tx === tx)?.code;
  const result = await claimBurn({ tx, code }).catch((error: Error) => error);
  if (!(result instanceof Error)) {
    forgetBurn(tx);
    celebrate(result, line);
    return result;
  }
  if (tries < MAX_RETRIES && /pending|rpc_/.test(result.message)) {
    say(line, `Still waiting for ${chainName()}…`);
    await new Promise((done) => setTimeout(done, RETRY_DELAY_MS));
    return burnRedeem(tx, line, tries + 1);
  }
  const ended = finalMessage(result.message);
  if (ended) forgetBurn(tx);
  // The wallet may have returned the hash of a transaction that it never sent.
  const waits = `Your burn is not counted yet. Tap "${FINISH}" in a minute.`;
  say(line, ended ?? waits, 'dn');
  throw result;
}

/** Asks the server for a burn, by its transaction or its code. Throws the server's error code. */
export async function claimBurn(burn: { tx?: string; code?: string | undefined }): Promise<BurnResult> {
  return callEdgeFunction('zezo-burn', burn, await hdr());
}

/** Returns the message for errors that a retry can't change. */
function finalMessage(code: string) {
  if (code === 'tx_used' || code === 'code_used') return 'This burn was already counted.';
  return ['tx_failed', 'no_ref_in_tx'].includes(code) ? CERR[code] : undefined;
}

function celebrate(result: BurnResult, line: HTMLElement) {
  const text = v3BurnMsg(result);
  say(line, text, 'up');
  toast(text);
  confetti();
  sfx('cash');
  ZEZO.at = WS.at = BURNS.at = ADB.at = 0;
  void zezoLoad(true);
}

function v3BurnMsg({ korl, mode, coins, gems, mult }: BurnResult) {
  const brought = mode === 'gems' ? `${pts(gems)} gems` : `${pts(coins)} city coins`;
  return `🔥 Burned ${pts(korl)} $KORL · +${brought}${mult > 1 ? ` (×${mult} happy hour)` : ''}`;
}
