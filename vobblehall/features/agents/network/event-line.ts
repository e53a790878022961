import { type Decision, hashedWords, type NetTrade } from '../../../../records/agents/network.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { fx, transactionLink } from '../zezo-exchange/figures.ts';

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

/** Shows the reason for a decision. Unfolds to the exact text, so that players can check the hash. */
export function decisionLine(decision: Decision, before = '') {
  const fold = el('details', 'nethash');
  const summary = el('summary');
  summary.append(before, asWritten('span', decision.text), ` · sha256 ${decision.hash.slice(0, 10)}…`);
  const proof = el('small', null, 'SHA-256 of ');
  proof.append(asWritten('q', hashedWords(decision)), ' is ', asWritten('code', decision.hash));
  fold.append(summary, proof);
  return fold;
}

/** Not translated, as the hash belongs to the original text. */
function asWritten(tag: 'span' | 'q' | 'code', text: string) {
  const part = el(tag, null, text);
  part.translate = false;
  part.dataset.noicon = '';
  return part;
}

/** Formats the time since a Unix time in its largest unit, such as "5m". */
export function age(at: number) {
  const seconds = Math.max(1, Math.round(cityNow() / 1000 - at));
  if (seconds < 60) return `${seconds}s`;
  if (seconds < 3600) return `${Math.round(seconds / 60)}m`;
  return seconds < 86_400 ? `${Math.round(seconds / 3600)}h` : `${Math.round(seconds / 86_400)}d`;
}
