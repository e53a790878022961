import { BAD } from '../../../../records/scams.ts';
import { need } from '../../../define.ts';

/** What keeps a few from silencing many, and the other way round. */
export const LIMITS = {
  reportsPerDay: 20,
  /** How many messages of a day others may have hidden before their writer is silent for a while. */
  hiddenPerDay: 3,
};

const longest = 280;
const mostLines = 10;

/** What nobody sees, or what turns the text around it; joined emoji and some scripts need the exceptions. */
const unseen = /(?!\n|\u200C|\u200D|[\u{E0020}-\u{E007F}])[\p{Cc}\p{Cf}\u115F\u1160\u2800\u3164\uFFA0]/gu;
/** Marks piled up on one letter reach over the neighbouring lines. */
const piledMarks = /(\p{M}{4})\p{M}+/gu;

/** A message without what would spoil the lines around it. */
export function tidy(message: string) {
  return message
    .replace(/\r\n?/g, '\n')
    .replace(unseen, '')
    .replace(piledMarks, '$1')
    .replace(/\n\s*\n/g, '\n')
    .trim();
}

/** The same for texts that have a single line. */
export function oneLine(message: string) {
  return tidy(message).replace(/\s+/g, ' ');
}

const endings =
  'com|net|org|info|io|xyz|app|gg|me|co|ai|link|site|online|shop|store|fun|live|club|dev|eth|finance|exchange|top|vip|ly|ru|cn|uk|nl|de|tv|to|cc|biz|pro|space|website|click|world|network|capital|money|cash';
/** Addresses of pages and of contracts. */
const links = [
  /https?:|www\./i,
  new RegExp(`[\\p{L}\\d]\\.(${endings})(?![\\p{L}\\d])`, 'iu'),
  /[\p{L}\d]\.[a-z]{2,}\//iu,
  // Contracts, on chains of either way of writing them.
  /0x[0-9a-f]{16,}/i,
  /(?<!\w)(?=\w*\d)[1-9A-HJ-NP-Za-km-z]{32,44}(?!\w)/,
];

/** Whether a text leads out of the game. */
export function hasLink(message: string) {
  const plain = message.normalize('NFKC');
  return links.some((pattern) => pattern.test(plain));
}

/** Whether a text leads out of the game, or asks for what only thieves want. */
export function misguides(text: string) {
  return hasLink(text) || BAD.test(text.normalize('NFKC'));
}

/** A message without its links to one site. What follows the address of a page there is looked at like any other text. */
export function withoutLinksTo(site: string, message: string) {
  if (!site) return message;
  const host = new URL(site).host.replaceAll('.', '\\.');
  const address = `(?<![\\p{L}\\d.@:/_-])(https?://)?${host}(?![.:]*[\\p{L}\\d@_-])`;
  return message.normalize('NFKC').replace(new RegExp(address, 'giu'), ' ');
}

/** The code of what is wrong with a message; empty when it may be said. */
export function faultIn(message: string) {
  return faultBeside(/\bsupport/i, message);
}

/** The same for names, mottos and notes on prices. Those may find support, but nobody gives anything away there. */
export function faultInNote(note: string) {
  return faultBeside(BAD, note);
}

function faultBeside(scams: RegExp, message: string) {
  const isReadable = /[\p{L}\p{N}\p{P}\p{S}]/u.test(message);
  if (!isReadable || message.length > longest || message.split('\n').length > mostLines) return 'bad_message';
  return hasLink(message) || scams.test(message.normalize('NFKC')) ? 'note_check' : '';
}

interface NameRules {
  least?: number;
  most: number;
  refusal?: string;
  /** Tells what else is wrong with a name. */
  check?: typeof faultIn;
}

/** What a player calls something, for everybody to read; null for an empty name. */
export function nameGiven(
  text: string | null,
  { least = 1, most, refusal = 'bad_name', check = faultIn }: NameRules,
) {
  const name = oneLine(text ?? '');
  if (!name) return null;
  const fault = check(name);
  need(name.length >= least && name.length <= most && fault !== 'bad_message', refusal);
  need(!fault, 'note_check');
  return name;
}
