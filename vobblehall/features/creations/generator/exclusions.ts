/** Removes parts that a wish excludes, as in "a snowman without a hat". */
import { type VoxelModel, vxGet } from '../../../../records/creations/voxels.ts';
import { FLAGS, type ModelPart, PARTS, vxHas } from './words.ts';

const EXCLUSION = /\s(?:without|zonder|with no|met geen)\s(.*?)(?=\s(?:with|met|on|op|in|under|onder)\s|$)/gi;
/** Parts on walls or skin. The surface continues where they were. */
const FLAT: readonly ModelPart[] = [
  'windows',
  'door',
  'eyes',
  'spots',
  'stripes',
  'label',
  'screen',
  'heart',
];
/** Parts that are removed with everything above them. */
const TOPS: readonly ModelPart[] = ['hat', 'roof', 'crown'];
const NEIGHBOURS = [
  [1, 0, 0],
  [-1, 0, 0],
  [0, 1, 0],
  [0, -1, 0],
  [0, 0, 1],
  [0, 0, -1],
] as const;

/** Returns the wish without its exclusions, and the excluded parts. */
export function splitExclusions(text: string): [rest: string, parts: ModelPart[]] {
  const unwanted = [...text.matchAll(EXCLUSION)].map(([, words = '']) => words.toLowerCase()).join(' ');
  const parts = (Object.keys(PARTS) as ModelPart[]).filter((part) => vxHas(unwanted, PARTS[part]) >= 0);
  // Villas have either a pool or a garden.
  const rest = text.replace(EXCLUSION, (words) => (vxHas(words, FLAGS.pool) < 0 ? '' : ' with a garden'));
  return [rest, parts];
}

/** Removes a part from a model. `other` is the same model with that part in another colour, which reveals its cells. */
export function removePart(V: VoxelModel, other: VoxelModel, part: ModelPart) {
  const colourOf = ({ d, p }: VoxelModel, cell: number) => p[d[cell] as number]?.[0];
  const cells = [...V.d.keys()].filter((cell) => colourOf(V, cell) !== colourOf(other, cell));
  for (const cell of cells) V.d[cell] = 0;
  if (FLAT.includes(part)) return fillFromNeighbours(V, cells);
  const layer = V.X * V.Y;
  if (TOPS.includes(part))
    for (const cell of cells) for (let above = cell; above < V.d.length; above += layer) V.d[above] = 0;
  dropLoosePieces(V);
}

/** Removes small pieces that hang in the air now, and lowers the rest to the ground, such as a chair without legs. */
function dropLoosePieces(V: VoxelModel) {
  const layer = V.X * V.Y;
  const pieces = piecesOf(V);
  const most = Math.max(...pieces.map(({ length }) => length));
  const isCrumb = (piece: number[]) => piece.length < most / 4 && Math.min(...piece) >= layer;
  for (const cell of pieces.filter(isCrumb).flat()) V.d[cell] = 0;
  const low = V.d.findIndex(Boolean);
  if (low >= layer) V.d.copyWithin(0, low - (low % layer)).fill(0, V.d.length - low + (low % layer));
}

/** Returns the cells of each connected piece. Cells that share a corner are connected, too. */
function piecesOf(V: VoxelModel) {
  const pieces: number[][] = [];
  const seen = new Set<number>();
  for (const [first, pair] of V.d.entries()) {
    if (!pair || seen.has(first)) continue;
    const piece = [first];
    seen.add(first);
    // The list grows while it is iterated.
    for (const cell of piece)
      for (const next of around(V, cell))
        if (V.d[next] && !seen.has(next)) {
          seen.add(next);
          piece.push(next);
        }
    pieces.push(piece);
  }
  return pieces;
}

function around({ X, Y, Z }: VoxelModel, cell: number) {
  const [x, y, z] = [cell % X, Math.floor(cell / X) % Y, Math.floor(cell / (X * Y))];
  const near = (at: number, size: number) => [at - 1, at, at + 1].filter((to) => to >= 0 && to < size);
  return near(z, Z).flatMap((c) => near(y, Y).flatMap((b) => near(x, X).map((a) => (c * Y + b) * X + a)));
}

/** Fills cells with the colours of their neighbours. */
function fillFromNeighbours(V: VoxelModel, cells: number[]) {
  let open = cells;
  while (open.length) {
    const grown = open.map((cell) => {
      const [x, y, z] = [cell % V.X, Math.floor(cell / V.X) % V.Y, Math.floor(cell / (V.X * V.Y))];
      return NEIGHBOURS.map(([dx, dy, dz]) => vxGet(V, x + dx, y + dy, z + dz)).find(Boolean) ?? 0;
    });
    if (!grown.some(Boolean)) return;
    for (const [index, cell] of open.entries()) V.d[cell] = grown[index] as number;
    open = open.filter((_, index) => !grown[index]);
  }
}
