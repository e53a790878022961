import type { CatalogItem } from '../../../records/city.ts';
import { damageHeadlines, headlines, otherNews } from '../../content/town/newspaper.ts';
import type { Call } from '../../define.ts';

/** Lines to keep. The newspaper shows fewer. */
const MAX_LINES = 100;

/** The place of an event, for readers who want to see it on the map. */
interface EventPlot {
  x: number;
  y: number;
}

const lines = { ...headlines, ...otherNews, ...damageHeadlines };

/** Uses each of several wordings once before they repeat. */
export async function nextWording(call: Call, kind: string, wordings: readonly string[]) {
  const [only = ''] = wordings;
  if (wordings.length < 2) return only;
  const counter = await call.one<{ told: number }>`insert into news_turns values (${kind}, 0)
    on conflict (kind) do update set told = news_turns.told + 1 returning told`;
  return wordings[(counter?.told ?? 0) % wordings.length] ?? only;
}

/** `names` replaces the words in braces. */
export async function addNews(
  call: Call,
  kind: keyof typeof lines,
  names: Record<string, string>,
  place?: EventPlot,
) {
  const line = await nextWording(call, kind, [lines[kind]].flat());
  const text = line.replace(/\{(\w+)\}/g, (_, name) => names[name] ?? '');
  await call.all`insert into news (kind, text, at, x, y)
    values (${kind in damageHeadlines ? 'damage' : kind}, ${text}, ${call.now}, ${place?.x ?? null}, ${place?.y ?? null})`;
  await call.all`delete from news where id <= (select max(id) from news) - ${MAX_LINES}`;
}

/** Decorations aren't news. */
export async function addBuildingNews(
  call: Call,
  owner: { handle: string },
  item: CatalogItem,
  place?: EventPlot,
) {
  if (item.kind !== 'deco')
    await addNews(call, 'build', { player: owner.handle, building: item.name }, place);
}
