const codes =
  'boat_fish can_gold captainfeast carrot cat cod cookies corn cow croissant dog dragon egg fertilizer fishtacos fox grillsalmon hen hive honey icecream koi lettuce lobster lobsterfeast mackerel melon melonsorbet milk nutcake nuts pack_fert pack_melon pack_straw panda parrot pizza popcorn pumpkin pumpkinpie rabbit rod_carbon rod_gold salad salmon sardine seed_melon seed_strawberry squirrel strawberry strawcake sushi swordfish tomato tuna unicorn vegsoup';

/** The sheet of item pictures: each code's cell, counted from the top left. */
export const ITM = {
  cols: 8,
  rows: 8,
  i: Object.fromEntries(codes.split(' ').map((code, cell) => [code, cell])),
  /** What the items are called, as far as the server has told. */
  names: {} as Record<string, string>,
};

/** The emoji that each marker took the place of, for places that hold only plain text. */
export const ITEMO: Record<string, string> = {};

/** Marks the icon of every item that has a picture as ⟦code⟧, in place; returns the same answer. */
export function itmFix<T>(answer: T, depth = 0): T {
  if (!answer || typeof answer !== 'object' || depth > 6) return answer;
  if (!Array.isArray(answer)) markIcon(answer);
  for (const part of Object.values(answer)) itmFix(part, depth + 1);
  return answer;
}

function markIcon(record: { id?: unknown; code?: unknown; icon?: unknown; name?: unknown }) {
  const { id, code, icon, name } = record;
  if (typeof code !== 'string' || typeof icon !== 'string') return;
  if (!Object.hasOwn(ITM.i, code) || icon.includes('⟦')) return;
  // A single pet has an id, and a name of its own.
  if (typeof name === 'string' && id === undefined) ITM.names[code] = name;
  ITEMO[code] = icon;
  record.icon = `⟦${code}⟧`;
}

/** The icon of an item as its emoji, for canvases: pictures take the place of markers only in the page's texts. */
export function emojiOf(icon: string) {
  const code = /^⟦(\w+)⟧$/.exec(icon)?.[1];
  return code ? (ITEMO[code] ?? '') : icon;
}

export function install() {
  window.ITM = ITM;
  window.ITEMO = ITEMO;
}
