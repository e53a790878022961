/*
 * Replaces likely misspellings in a text with words that the generator knows. The tables are split
 * into single words once, when the module loads. Each typed word that isn't known in any form then
 * gets the first known word that sounds the same, has two neighbouring letters swapped or, for
 * long words, differs by one letter.
 */
import { VXT } from './table.ts';
import { FLAGS, PARTS, VXCOLS, VXMATS, VXNUM, vxHas } from './words.ts';

const listed = [
  ...VXT.flatMap(([, words]) => words),
  ...[...VXCOLS, ...VXMATS].flatMap(([words]) => words),
  ...Object.values({ ...FLAGS, ...PARTS }).flat(),
  ...Object.keys(VXNUM),
];
/**
 * Phrases count as loose words, so "dark red" gives "dark" and "red". The set keeps the order of
 * the tables, which decides between several possible corrections.
 */
const KNOWN_WORDS = [...new Set(listed.flatMap((phrase) => phrase.split(' ')))];
/**
 * Shorter words are recognised but never offered as a correction.
 */
const CORRECTIONS = KNOWN_WORDS.filter((word) => word.length > 3);

/** Correct words that look like a misspelling of others. */
const NOT_TYPOS = new Set(
  (
    'station there eekhoorn well must start hard dinner broke stole falling vote growing wasting angle prevent traitor ' +
    'shooter bald stall hose hoes bore rider speaker pose wishing steer filing boost halls filming stripped fling ' +
    'polo scanner dairy sweeter poll tart noose roster mantle render bran mousse glee tier skimming spinner bard ' +
    'mono fronting commuter trailer trailers mutts trainee trainees mopped slimming showman paddock ' +
    'stoppen steel ziel stappen taal graden controleer handel campagne kaartjes schone grot maal dekken grootte ' +
    'plaatje schimmel bommen rammen stoer groet zwemband'
  ).split(' '),
);

export function corrected(text: string) {
  return text.replace(/[a-zà-ÿ]{4,}/gi, (typed) => {
    const word = typed.toLowerCase();
    // The word holds only letters, so a known form has to fill it completely and is found at 0.
    if (NOT_TYPOS.has(word) || vxHas(word, KNOWN_WORDS) === 0) return typed;
    return CORRECTIONS.find((meant) => isTypo(word, meant)) ?? typed;
  });
}

/** Accepts doubled and swapped letters in any word, but a wrong letter only in long ones: a horse isn't a house. */
function isTypo(typed: string, meant: string) {
  if (typed[0] !== meant[0]) return false;
  if (soundOf(typed) === soundOf(meant) || isSwapped(typed, meant)) return true;
  return meant.length >= 7 && typed.at(-1) === meant.at(-1) && isOneOff(typed, meant);
}

/** Makes misspellings equal to the correct word, such as "elefant", "bycicle" and "weels". */
function soundOf(word: string) {
  return word.replace(/ph/g, 'f').replace(/y/g, 'i').replace(/wh/g, 'w').replace(/(.)\1/g, '$1');
}

function isSwapped(typed: string, meant: string) {
  // The letters at this index and the next must be swapped: "hosue" and "house" first differ at 2,
  // where "su" stands for "us". If the typed word is just the start of the other, the index is -1
  // and the comparison below fails.
  const at = [...typed].findIndex((letter, index) => letter !== meant[index]);
  const [one, other] = typed.slice(at, at + 2);
  return (
    typed === `${meant.slice(0, at)}${one}${other}${meant.slice(at + 2)}` &&
    meant.startsWith(`${other}${one}`, at)
  );
}

function isOneOff(typed: string, meant: string) {
  const longer = Math.max(typed.length, meant.length);
  if (Math.min(typed.length, meant.length) < longer - 1) return false;
  let start = 0;
  while (start < longer && typed[start] === meant[start]) start++;
  let end = 0;
  // The limit keeps a letter from being counted from both ends.
  while (end < longer - start && typed.at(-1 - end) === meant.at(-1 - end)) end++;
  // Allows one changed, missing or extra letter: "tracter" and "tractor" share 5 letters at the
  // start and 1 at the end, and 6 >= 7 - 1.
  return start + end >= longer - 1;
}
