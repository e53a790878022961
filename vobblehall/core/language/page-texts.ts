import { applySettings } from '../settings.ts';
import { followLanguage, languageChanged, zezoT } from './language.ts';

/** A translated text. It consists of several nodes after icons have been drawn in it. */
interface Translation {
  english: string;
  words: string;
  nodes: ChildNode[];
}

const translations = new WeakMap<Node, Translation>();
const ATTRIBUTES = ['title', 'aria-label', 'placeholder', 'alt', 'data-play'];
/** Translated attributes, with their English texts. */
const attributeTranslations = new WeakMap<Element, Map<string, { english: string; words: string }>>();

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
  return translations.get(text)?.english ?? text.textContent ?? '';
}

export function englishAttribute(element: Element, name: string) {
  const value = element.getAttribute(name);
  const translation = attributeTranslations.get(element)?.get(name);
  return translation?.words === value ? translation?.english : value;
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
function keepWithIcons({ removedNodes: [removed], addedNodes }: MutationRecord) {
  const translation = removed && translations.get(removed);
  const nodes = [...addedNodes] as ChildNode[];
  if (!translation || !nodes.some((node) => node instanceof Element && node.matches('.gi, .itm')))
    return false;
  if (!nodes.every((node) => translation.words.includes(node.textContent ?? ''))) return false;
  for (const node of nodes) {
    translations.set(node, { ...translation, nodes });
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
  const previous = translations.get(text);
  // A feature may have changed the text since.
  const translation =
    previous && (previous.nodes.length > 1 || previous.words === text.data) ? previous : undefined;
  const english = translation?.english ?? text.data;
  const words = zezoT(english, text.parentElement?.dataset.meant);
  if (words === (translation?.words ?? text.data)) return;
  for (const node of translation?.nodes ?? []) if (node !== text) node.remove();
  text.data = words;
  translations.set(text, { english, words, nodes: [text] });
}

function translateAttributes(element: Element) {
  for (const name of ATTRIBUTES) {
    const value = element.getAttribute(name);
    if (!value) continue;
    const previous = attributeTranslations.get(element)?.get(name);
    const english = previous?.words === value ? previous.english : value;
    const words = zezoT(english, element.getAttribute('data-meant-mark') ?? english);
    if (words === value) continue;
    element.setAttribute(name, words);
    const translated = attributeTranslations.get(element) ?? new Map();
    attributeTranslations.set(element, translated.set(name, { english, words }));
  }
}
