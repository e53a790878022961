import type { BurnResult } from '../../../../records/wallet/burns.ts';
import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { sfx } from '../../../core/sounds.ts';
import { hdr } from '../../../core/token.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { askEdge } from '../../../shared/edge.ts';
import { say } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { chainName } from '../../../shared/real.ts';
import { WS } from '../../money/wall-street-news.ts';
import { ADB } from '../korl-balance.ts';
import { BURNS } from './latest-burns.ts';
import { forgetBurn, sentBurns } from './sent-burns.ts';

const PAUSE = 4000;
const RETRIES = 4;

export const FINISH = 'Finish my last burn';

/** Asks for what a burn has brought; `line` tells how far it is. Rejects while the city hasn't counted it. */
export async function burnRedeem(tx: string, line: HTMLElement, tries = 0): Promise<BurnResult> {
  const code = sentBurns().find((burn) => burn.tx === tx)?.code;
  const result = await claimBurn({ tx, code }).catch((error: Error) => error);
  if (!(result instanceof Error)) {
    forgetBurn(tx);
    celebrate(result, line);
    return result;
  }
  if (tries < RETRIES && /pending|rpc_/.test(result.message)) {
    say(line, `Still waiting for ${chainName()}…`);
    await new Promise((done) => setTimeout(done, PAUSE));
    return burnRedeem(tx, line, tries + 1);
  }
  const ended = endingOf(result.message);
  if (ended) forgetBurn(tx);
  // The wallet may have told of a burn that it never sent.
  const waits = `Your burn is not counted yet. Tap "${FINISH}" in a minute.`;
  say(line, ended ?? waits, 'dn');
  throw result;
}

/** What the server knows of a burn, by its transaction or its code. A refusal carries the server's code. */
export async function claimBurn(burn: { tx?: string; code?: string | undefined }): Promise<BurnResult> {
  return askEdge('zezo-burn', burn, await hdr());
}

/** After these there is nothing left to wait for. */
function endingOf(code: string) {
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
