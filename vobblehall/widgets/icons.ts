/**
 * Replaces characters in the page's texts by line icons, and item markers (⟦salmon⟧) by pictures. Features write plain
 * text, which changes before it is first painted.
 */
import { EMAP, GI } from './icon-set.ts';
import { LATER_ICONS } from './later-icons.ts';

const ITRE = /⟦([a-z_]+)⟧/g;
/** Matches markers and characters, with any skin tone. Ignores parts of joined emoji, such as a woman at a laptop. */
const GIRE = new RegExp(
  `${ITRE.source}|(?<!\\u200D)(${[...EMAP.keys()].join('|')})[\\uFE0F\\u{1F3FB}-\\u{1F3FF}]?(?!\\uFE0F?\\u200D)`,
  'gu',
);
/** Elements whose own text keeps its characters. */
const GI_SKIP = new Set(['script', 'style', 'option', 'select', 'textarea', 'input', 'title', 'canvas']);

const icons = new Map([...Object.keys(GI), ...Object.keys(LATER_ICONS)].map((key) => [key, makeIcon(key)]));
const laterDrawings = '/vobblehall/widgets/later-drawings.module.js';
let hasAskedForLater = false;
const changed = new Set<Node>();
const observer = new MutationObserver(gather);

if (!document.getElementById('gi')) {
  drawIcons(Object.entries(GI).map(([key, [drawing]]) => [key, drawing])).id = 'gi';
  giScan(document.body);
  observer.observe(document.body, { childList: true, characterData: true, subtree: true });
}

/** Defines each drawing once, as a mask in CSS. References to a drawing in the page take twice as long to render. */
function drawIcons(drawings: [key: string, drawing: string][]) {
  const root =
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" fill="none" stroke="#000" stroke-width="2" stroke-linecap="round" stroke-linejoin="round">';
  const rule = ([key, drawing]: [string, string]) => {
    const picture = `${root}${drawing.replace(/<svg[^>]*>|<\/svg>/g, '')}</svg>`;
    return `.gi-${key}{mask-image:url("data:image/svg+xml,${encodeURIComponent(picture)}")}`;
  };
  const style = document.createElement('style');
  style.textContent = drawings.map(rule).join('');
  return document.head.appendChild(style);
}

/** These icons are blank until their drawings are loaded. After a failure, the next icon retries. */
async function drawLaterIcons() {
  if (hasAskedForLater) return;
  hasAskedForLater = true;
  try {
    const { drawings }: typeof import('./later-drawings.module.ts') = await import(laterDrawings);
    drawIcons(Object.entries(drawings));
  } catch {
    hasAskedForLater = false;
  }
}

function makeIcon(key: string) {
  const icon = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
  icon.setAttribute('class', `gi gi-${key}`);
  icon.setAttribute('aria-hidden', 'true');
  return icon;
}

function gather(changes: MutationRecord[]) {
  const isPending = changed.size > 0;
  for (const { type, target, addedNodes } of changes) {
    if (type === 'characterData') changed.add(target);
    for (const node of addedNodes) changed.add(node);
  }
  // Hidden pages get no animation frames, so replaced nodes would pile up.
  if (document.hidden) {
    changed.clear();
    changed.add(document.body);
  }
  if (changed.size && !isPending) requestAnimationFrame(rewrite);
}

function rewrite() {
  const nodes = [...changed];
  changed.clear();
  for (const node of nodes) giScan(node);
  // Ignores the changes that it has made itself.
  observer.takeRecords();
}

function giScan(node: Node) {
  if (node instanceof Text) return giNode(node);
  const walker = document.createTreeWalker(node, NodeFilter.SHOW_TEXT);
  const texts: Text[] = [];
  while (walker.nextNode()) texts.push(walker.currentNode as Text);
  texts.forEach(giNode);
}

function giNode(text: Text) {
  const parent = text.parentElement;
  if (!parent || text.data.search(GIRE) < 0) return;
  if (parent instanceof SVGElement || GI_SKIP.has(parent.localName)) return itNode(text, parent);
  const pieces: (string | Element)[] = [];
  let end = 0;
  for (const found of text.data.matchAll(parent.closest('[data-noicon]') ? ITRE : GIRE)) {
    const [whole, item, sign = ''] = found;
    pieces.push(text.data.slice(end, found.index), item ? itemPicture(item) : icon(EMAP.get(sign)));
    end = found.index + whole.length;
  }
  pieces.push(text.data.slice(end));
  if (end) text.replaceWith(...pieces.filter(Boolean));
}

/** Where pictures aren't possible, shows the item's emoji. */
function itNode(text: Text, parent: Element) {
  if (/^(script|style)$/.test(parent.localName)) return;
  const plain = text.data.replace(ITRE, (_, item) => (Object.hasOwn(ITEMO, item) ? (ITEMO[item] ?? '') : ''));
  if (plain !== text.data) text.data = plain;
}

function icon(key = '') {
  if (Object.hasOwn(LATER_ICONS, key)) drawLaterIcons();
  return icons.get(key)?.cloneNode(true) as Element;
}

/** The item's cell in the sprite sheet, or a parcel if it has none. */
function itemPicture(item: string) {
  const cell = Object.hasOwn(ITM.i, item) ? ITM.i[item] : undefined;
  if (cell === undefined) return icon('box');
  const picture = document.createElement('i');
  picture.className = 'itm';
  picture.title = ITM.names[item] ?? '';
  const across = (cell % ITM.cols) / (ITM.cols - 1);
  const down = Math.floor(cell / ITM.cols) / (ITM.rows - 1);
  picture.style.backgroundPosition = `${across * 100}% ${down * 100}%`;
  return picture;
}
