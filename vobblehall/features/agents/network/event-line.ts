import { type Decision, hashedWords, type NetTrade } from '../../../../records/agents/network.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { fx, transactionLink } from '../zezo-exchange/figures.ts';

/** A trade in which an agent took part, with the reason for it. */
export function eventLine(trade: NetTrade) {
  const { a2a, buyer, seller, t, thing, amount, reason, hash, at, tx } = trade;
  const line = el('div');
  const title = el('p');
  if (a2a) title.append(el('em', null, 'A2A'));
  title.append(
    `${buyer} bought ${t === 'share' ? thing : `a ${thing}`} from ${seller} · ${fx(amount)} $KORL`,
  );
  line.append(title);
  if (reason) line.append(decisionLine({ at, text: reason, hash }, 'Decision: '));
  const foot = el('small', null, age(at));
  const link = transactionLink(tx);
  if (link) foot.append(' · ', link);
  line.append(foot);
  return line;
}

/** Why an agent did something. Unfolded, it shows all that is needed to work out the hash again. */
export function decisionLine(decision: Decision, before = '') {
  const fold = el('details', 'nethash');
  const summary = el('summary');
  summary.append(before, asWritten('span', decision.text), ` · sha256 ${decision.hash.slice(0, 10)}…`);
  const proof = el('small', null, 'SHA-256 of ');
  proof.append(asWritten('q', hashedWords(decision)), ' is ', asWritten('code', decision.hash));
  fold.append(summary, proof);
  return fold;
}

/** In another language, it would have another hash. */
function asWritten(tag: 'span' | 'q' | 'code', words: string) {
  const part = el(tag, null, words);
  part.translate = false;
  part.dataset.noicon = '';
  return part;
}

/** How long ago a time in seconds was, in its largest unit. */
export function age(at: number) {
  const seconds = Math.max(1, Math.round(cityNow() / 1000 - at));
  if (seconds < 60) return `${seconds}s`;
  if (seconds < 3600) return `${Math.round(seconds / 60)}m`;
  return seconds < 86_400 ? `${Math.round(seconds / 3600)}h` : `${Math.round(seconds / 86_400)}d`;
}
