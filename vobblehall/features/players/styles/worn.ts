import { v3NameCol } from '../../../map/labels/owner-names.ts';
import { drawBody, PERSON_SIZE, person, pictureOf } from '../../../map/street-life/person.ts';
import { V3 } from '../../../map/town.ts';
import { drawDressed } from './dressed.ts';
import { NAME_COLOURS } from './name-colours.ts';

/** Shows everybody on the map in the hat, the outfit and the name's colour that they have bought. */
export function install() {
  drawBody.wrap('outfits', (inner) => (surface, x, y, figure) => {
    const worn = wornBy(figure.name);
    const isDressed =
      (worn?.hat || worn?.shirt) && drawDressed(surface, pictureOf(figure), worn, x, y, PERSON_SIZE);
    if (!isDressed) inner(surface, x, y, figure);
  });
  // A hat is mark enough for the player's own figure.
  person.wrap('hats', (inner) => (surface, x, y, figure) => {
    const marked = figure.isMe && wornBy(figure.name)?.hat ? { ...figure, isMe: false } : figure;
    inner(surface, x, y, marked);
  });
  v3NameCol.wrap('name colours', (inner) => (handle, surface, x, width) => {
    const colours = NAME_COLOURS.get(wornBy(handle)?.name ?? '');
    if (!colours) return inner(handle, surface, x, width);
    if (colours.length === 1) return colours[0] as string;
    const across = surface.createLinearGradient(x - width / 2, 0, x + width / 2, 0);
    for (const [index, colour] of colours.entries())
      across.addColorStop(index / (colours.length - 1), colour);
    return across;
  });
}

function wornBy(name: string | undefined) {
  return name ? V3.av[name.toLowerCase()] : undefined;
}
