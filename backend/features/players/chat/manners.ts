import { MAX_CHAT_LENGTH, MAX_CHAT_LINES } from '../../../../records/players/chat.ts';
import { BAD } from '../../../../records/scams.ts';
import { need } from '../../../define.ts';

/** Protects the chat from spam, and players from false reports. */
export const LIMITS = {
  reportsPerDay: 20,
  /** Players with this many hidden messages in a day can't write for a while. */
  hiddenPerDay: 3,
};

/** Invisible characters, and those that reverse text. Combined emoji and some scripts need the exceptions. */
const unseen = /(?!\n|\u200C|\u200D|[\u{E0020}-\u{E007F}])[\p{Cc}\p{Cf}\u115F\u1160\u2800\u3164\uFFA0]/gu;
/** Many marks on one letter would cover the lines around it. */
const piledMarks = /(\p{M}{4})\p{M}+/gu;

/** Removes what would spoil the lines around a message. */
export function tidy(message: string) {
  return message
    .replace(/\r\n?/g, '\n')
    .replace(unseen, '')
    .replace(piledMarks, '$1')
    .replace(/\n\s*\n/g, '\n')
    .trim();
}

export function oneLine(message: string) {
  return tidy(message).replace(/\s+/g, ' ');
}

const endings =
  'com|net|org|info|io|xyz|app|gg|me|co|ai|link|site|online|shop|store|fun|live|club|dev|eth|finance|exchange|top|vip|ly|ru|cn|uk|nl|de|tv|to|cc|biz|pro|space|website|click|world|network|capital|money|cash';
/** Addresses of web pages and contracts. */
const links = [
  /https?:|www\./i,
  new RegExp(`[\\p{L}\\d]\\.(${endings})(?![\\p{L}\\d])`, 'iu'),
  /[\p{L}\d]\.[a-z]{2,}\//iu,
  // Contracts, in the two common formats.
  /0x[0-9a-f]{16,}/i,
  /(?<!\w)(?=\w*\d)[1-9A-HJ-NP-Za-km-z]{32,44}(?!\w)/,
];

/** Whether a text contains a link, or the address of a contract. */
export function hasLink(message: string) {
  const plain = message.normalize('NFKC');
  return links.some((pattern) => pattern.test(plain));
}

/** Whether a text contains a link, or words that are typical of scams. */
export function hasLinkOrScam(text: string) {
  return hasLink(text) || BAD.test(text.normalize('NFKC'));
}

/** Removes links to one site from a message. What follows the host name is checked like any other text. */
export function withoutLinksTo(site: string, message: string) {
  if (!site) return message;
  const host = new URL(site).host.replaceAll('.', '\\.');
  const address = `(?<![\\p{L}\\d.@:/_-])(https?://)?${host}(?![.:]*[\\p{L}\\d@_-])`;
  return message.normalize('NFKC').replace(new RegExp(address, 'giu'), ' ');
}

/** Returns why a message is refused, or an empty string. */
export function faultIn(message: string) {
  return findFault(/\bsupport/i, message);
}

/** The same for names, mottos and notes on prices. They can mention support, but no giveaways. */
export function faultInNote(note: string) {
  return findFault(BAD, note);
}

function findFault(scams: RegExp, message: string) {
  const isReadable = /[\p{L}\p{N}\p{P}\p{S}]/u.test(message);
  if (!isReadable || message.length > MAX_CHAT_LENGTH || message.split('\n').length > MAX_CHAT_LINES)
    return 'bad_message';
  return hasLink(message) || scams.test(message.normalize('NFKC')) ? 'note_check' : '';
}

interface NameRules {
  least?: number;
  most: number;
  refusal?: string;
  /** Finds other faults in a name. */
  check?: typeof faultIn;
}

/** Checks a name that other players can read. Returns null for an empty one. */
export function checkedText(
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
