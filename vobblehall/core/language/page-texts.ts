import { applySettings } from '../settings.ts';
import { followLanguage, languageChanged, zezoT } from './language.ts';

/** A translated text. It consists of several nodes after icons have been drawn in it. */
interface Told {
  english: string;
  words: string;
  nodes: ChildNode[];
}

const told = new WeakMap<Node, Told>();
const ATTRIBUTES = ['title', 'aria-label', 'placeholder', 'alt', 'data-play'];
/** Translated attributes, with their English texts. */
const marks = new WeakMap<Element, Map<string, { english: string; words: string }>>();

/** Elements that stay as they are, such as names and what players write. */
const UNTRANSLATED = 'script, style, [translate="no"]';

let observer: MutationObserver | undefined;
const WATCHED = { childList: true, characterData: true, subtree: true, attributeFilter: ATTRIBUTES };

/** Translates each text before it is first drawn, and again when the player changes the language. */
export function install() {
  globalThis.zezoT = zezoT;
  const watching = new MutationObserver(follow);
  observer = watching;
  languageChanged.after('texts of the page', () => {
    const root = document.documentElement;
    watching.disconnect();
    translateNode(root);
    if (root.lang !== 'en') watching.observe(root, WATCHED);
  });
  applySettings.after('language', followLanguage);
}

/** Translates pending changes immediately instead of after the current task. */
export function translatePending() {
  follow(observer?.takeRecords() ?? []);
}

/** The English text of a node, even if it is translated by now. */
export function englishOf(text: Node) {
  return told.get(text)?.english ?? text.textContent ?? '';
}

export function englishAttribute(element: Element, name: string) {
  const now = element.getAttribute(name);
  const known = marks.get(element)?.get(name);
  return known?.words === now ? known?.english : now;
}

function follow(changes: MutationRecord[]) {
  for (const change of changes) {
    if (change.type === 'attributes') translateNode(change.target, false);
    else if (change.type === 'characterData') translateNode(change.target);
    else if (!keepWithIcons(change)) change.addedNodes.forEach((node) => void translateNode(node));
  }
  // Ignores the changes that it has made itself.
  observer?.takeRecords();
}

/** Recognises a translated text that icons have split into several nodes. */
function keepWithIcons({ removedNodes: [before], addedNodes }: MutationRecord) {
  const known = before && told.get(before);
  const nodes = [...addedNodes] as ChildNode[];
  if (!known || !nodes.some((node) => node instanceof Element && node.matches('.gi, .itm'))) return false;
  if (!nodes.every((node) => known.words.includes(node.textContent ?? ''))) return false;
  for (const node of nodes) {
    told.set(node, { ...known, nodes });
    if (node instanceof Element) translateAttributes(node);
  }
  return true;
}

function translateNode(root: Node, withTexts = true) {
  const element = root instanceof Element ? root : root.parentElement;
  if (!root.isConnected || element?.closest(UNTRANSLATED)) return;
  if (!withTexts) return translateAttributes(root as Element);
  const walker = document.createTreeWalker(root, NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT, (node) =>
    node instanceof Element && node.matches(UNTRANSLATED)
      ? NodeFilter.FILTER_REJECT
      : NodeFilter.FILTER_ACCEPT,
  );
  const nodes = [root];
  while (walker.nextNode()) nodes.push(walker.currentNode);
  for (const node of nodes) {
    if (node instanceof Text) translateText(node);
    else if (node instanceof Element) translateAttributes(node);
  }
}

function translateText(text: Text) {
  if (!text.isConnected || text.parentElement instanceof HTMLTextAreaElement) return;
  const before = told.get(text);
  // A feature may have changed the text since.
  const known = before && (before.nodes.length > 1 || before.words === text.data) ? before : undefined;
  const english = known?.english ?? text.data;
  const words = zezoT(english, text.parentElement?.dataset.meant);
  if (words === (known?.words ?? text.data)) return;
  for (const node of known?.nodes ?? []) if (node !== text) node.remove();
  text.data = words;
  told.set(text, { english, words, nodes: [text] });
}

function translateAttributes(element: Element) {
  for (const name of ATTRIBUTES) {
    const now = element.getAttribute(name);
    if (!now) continue;
    const before = marks.get(element)?.get(name);
    const english = before?.words === now ? before.english : now;
    const words = zezoT(english, element.getAttribute('data-meant-mark') ?? english);
    if (words === now) continue;
    element.setAttribute(name, words);
    const known = marks.get(element) ?? new Map();
    marks.set(element, known.set(name, { english, words }));
  }
}
