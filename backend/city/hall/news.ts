import type { CatalogItem } from '../../../records/city.ts';
import { damageHeadlines, headlines, otherNews } from '../../content/town/newspaper.ts';
import type { Call } from '../../define.ts';

/** As many lines are kept; the newspaper shows fewer. */
const KEPT = 100;

/** Where something has happened, for whoever wants to see it on the map. */
interface Place {
  x: number;
  y: number;
}

/** Every way to say something, by what happened. */
const lines = new Map<string, readonly string[]>(Object.entries(headlines));
for (const [kind, line] of Object.entries({ ...otherNews, ...damageHeadlines })) lines.set(kind, [line]);

type Kind = keyof typeof headlines | keyof typeof otherNews | keyof typeof damageHeadlines;

/** Writes a line into the newspaper. The names fill the words in braces; players are called by their handles. */
export async function tell(call: Call, kind: Kind, names: Record<string, string>, place?: Place) {
  const ways = lines.get(kind) ?? [];
  const line = ways[call.now.getTime() % ways.length] ?? '';
  const text = line.replace(/\{(\w+)\}/g, (_, name) => names[name] ?? '');
  await call.all`insert into news (kind, text, at, x, y)
    values (${kind in damageHeadlines ? 'damage' : kind}, ${text}, ${call.now}, ${place?.x ?? null}, ${place?.y ?? null})`;
  await call.all`delete from news where id <= (select max(id) from news) - ${KEPT}`;
}

/** A tree is no news. */
export async function tellOfBuilding(
  call: Call,
  owner: { handle: string },
  item: CatalogItem,
  place?: Place,
) {
  if (item.kind !== 'deco') await tell(call, 'build', { player: owner.handle, building: item.name }, place);
}
