const codes =
  'boat_fish can_gold captainfeast carrot cat cod cookies corn cow croissant dog dragon egg fertilizer fishtacos fox grillsalmon hen hive honey icecream koi lettuce lobster lobsterfeast mackerel melon melonsorbet milk nutcake nuts pack_fert pack_melon pack_straw panda parrot pizza popcorn pumpkin pumpkinpie rabbit rod_carbon rod_gold salad salmon sardine seed_melon seed_strawberry squirrel strawberry strawcake sushi swordfish tomato tuna unicorn vegsoup';

/** The sprite sheet of items, with the cell of each code, counted from the top left. */
export const ITM = {
  cols: 8,
  rows: 8,
  i: Object.fromEntries(codes.split(' ').map((code, cell) => [code, cell])),
  /** The names of items that the server has sent so far. */
  names: {} as Record<string, string>,
};

/** The emoji that each marker replaces, for places that only show plain text. */
export const ITEMO: Record<string, string> = {};

/** Replaces the icon of every item that has a picture by ⟦code⟧, in place. Returns the same answer. */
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
  // A record with an id is a single pet, with a name of its own.
  if (typeof name === 'string' && id === undefined) ITM.names[code] = name;
  ITEMO[code] = icon;
  record.icon = `⟦${code}⟧`;
}

/** The emoji of an icon, for canvases. Only texts in the page show pictures for markers. */
export function emojiOf(icon: string) {
  const code = /^⟦(\w+)⟧$/.exec(icon)?.[1];
  return code ? (ITEMO[code] ?? '') : icon;
}

export function install() {
  window.ITM = ITM;
  window.ITEMO = ITEMO;
}
