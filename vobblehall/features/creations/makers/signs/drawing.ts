/*
 * Draws a shop sign in one of four shapes, in units of which 512 span the width of the canvas.
 * `drawSign` fills in missing words and sets the scale, then hands over to the drawer for the
 * shape. A drawer paints the surroundings first, then the sign, and the icon and words last, so
 * that nothing covers them. Three shapes stand in a street and are built on a layer, which keeps
 * the shade between their parts off the street; the neon sign is strokes of light straight on a
 * night wall.
 */
import type { Sign } from '../../../../../records/creations/signs.ts';
import { zezoT } from '../../../../core/language/language.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { boxShape, onLayer, ovalShape, softShape, solid, tubeShape } from '../showroom/solid.ts';
import { drawIcon, writeLines } from './letters.ts';
import { drawNightWall, drawStreet } from './street.ts';

const WOOD = '#7a4d2c';
const METAL = '#4a4a55';

export function drawSign(surface: Surface, sign: Sign) {
  // An empty line gets a translated example, so a sign without any input still shows words.
  const text = {
    big: sign.t1 || zezoT('YOUR SHOP'),
    small: sign.t2 || zezoT('Since 2026'),
    colour: sign.fg,
  };
  surface.save();
  // Both axes use the width, so the shapes keep their proportions on a canvas that isn't square.
  surface.scale(surface.canvas.width / 512, surface.canvas.width / 512);
  DRAWERS[sign.sh](surface, sign, text);
  surface.restore();
}

/**
 * What the shapes have in common. Each drawer adds its own positions and widths, and neon also its
 * glow.
 */
type Text = Pick<Parameters<typeof writeLines>[1], 'big' | 'small' | 'colour'>;

const DRAWERS: Record<Sign['sh'], (surface: Surface, sign: Sign, text: Text) => void> = {
  board(surface, { bg, fg, ic }, text) {
    drawStreet(surface);
    onLayer(surface, (layer) => {
      // The posts start at 320, behind the board that reaches down to 350, and end at 520, below
      // the edge of a square picture.
      for (const x of [120, 370])
        solid(layer, boxShape([x, 320], [22, 200], 4), WOOD, { round: 9, gloss: 0.25 });
      solid(layer, boxShape([40, 110], [432, 240], 22), bg, { round: 16, gloss: 0.5 });
      // Lies 18 units inside the board on every side, so a new size for the board needs the same
      // change here.
      drawRim(layer, boxShape([58, 128], [396, 204], 12), fg, 9);
      // The lamps come after the board and its rim, because their light only falls on what the
      // layer already holds.
      for (const x of [130, 256, 382]) drawLamp(layer, x);
    });
    drawIcon(surface, ic, 66, 184);
    writeLines(surface, { ...text, at: [280, 316], wide: [360, 356] });
  },
  round(surface, { bg, fg, ic }, text) {
    drawStreet(surface);
    onLayer(surface, (layer) => {
      solid(layer, boxShape([244, 300], [24, 220], 6), WOOD, { round: 10, gloss: 0.25 });
      // The metal disc is 8 units larger than the coloured one above it, which leaves a ring
      // around the sign.
      solid(layer, ovalShape([256, 220], [186, 186]), METAL, { round: 8, gloss: 0.5 });
      solid(layer, ovalShape([256, 220], [178, 178]), bg, { round: 22, gloss: 0.45 });
      drawRim(layer, ovalShape([256, 220], [162, 162]), fg, 9);
    });
    drawIcon(surface, ic, 92, 158);
    writeLines(surface, { ...text, at: [262, 304], wide: [288, 236] });
  },
  neon(surface, { bg, fg, ic }, text) {
    drawNightWall(surface, bg);
    // The tube has the background colour, so words in that same colour turn white to stand out
    // from it.
    const colour = fg === bg ? '#ffffff' : fg;
    drawTube(surface, boxShape([50, 120], [412, 270], 34), bg);
    drawIcon(surface, ic, 72, 206, colour);
    // `colour` has to follow the spread, or the one in `text` would replace it.
    writeLines(surface, { ...text, colour, at: [304, 354], wide: [360, 350], glow: true });
  },
  banner(surface, { bg, fg, ic }, text) {
    drawStreet(surface);
    onLayer(surface, (layer) => {
      // The pole is 12 wide from `x - 2`, so its middle is `x + 4`, where the ball on top is
      // centred.
      for (const x of [60, 444]) {
        solid(layer, boxShape([x - 2, 56], [12, 470], 5), METAL, { round: 5, gloss: 0.6 });
        solid(layer, ovalShape([x + 4, 52], [12, 12]), '#ffc928', { round: 6, gloss: 0.8 });
      }
      // Runs between the poles at the height of the cloth's top edge. The cloth is drawn later and
      // covers its lower half.
      solid(layer, tubeShape([62, 92], [256, 96], [450, 92], [9, 9]), METAL, { round: 4, gloss: 0.6 });
      const cloth = softShape(6, [70, 92], [442, 92], [442, 380], [256, 432], [70, 380]);
      solid(layer, cloth, bg, { round: 9, gloss: 0.3 });
      // Comes before the rim, so that the folds tint the cloth but not the line around it.
      foldCloth(layer, cloth);
      drawRim(layer, softShape(4, [88, 112], [424, 112], [424, 367], [256, 413], [88, 367]), fg, 5);
    });
    drawIcon(surface, ic, 82, 184);
    writeLines(surface, { ...text, at: [286, 334], wide: [316, 310] });
  },
};

function drawRim(surface: Surface, shape: Path2D, colour: string, wide: number) {
  surface.save();
  surface.strokeStyle = colour;
  surface.lineWidth = wide;
  surface.lineJoin = 'round';
  Object.assign(surface, { shadowColor: 'rgb(30 8 30 / 0.5)', shadowBlur: 4, shadowOffsetY: 3 });
  surface.stroke(shape);
  surface.restore();
}

function drawLamp(surface: Surface, x: number) {
  surface.save();
  // Keeps the light on the parts that are already drawn; the empty layer around the board stays
  // clear.
  surface.globalCompositeOperation = 'source-atop';
  // The outer circle lies 26 units lower than the inner one, so the light spreads mostly
  // downwards. It fades out 120 units from the middle, within the 130 that the rectangle covers to
  // each side.
  const light = surface.createRadialGradient(x, 104, 4, x, 130, 120);
  light.addColorStop(0, 'rgb(255 236 170 / 0.6)');
  light.addColorStop(1, 'rgb(255 236 170 / 0)');
  surface.fillStyle = light;
  surface.fillRect(x - 130, 100, 260, 180);
  surface.restore();
  // Drawn after the light, so the lamp itself isn't tinted. The shade below hides this stem down
  // to 102, and the rest reaches the board's top edge at 110.
  solid(surface, tubeShape([x, 112], [x, 78], [x, 84], [5, 5]), METAL, { round: 2 });
  solid(surface, softShape(5, [x - 22, 102], [x - 10, 80], [x + 10, 80], [x + 22, 102]), METAL, {
    round: 6,
    gloss: 0.7,
  });
}

function foldCloth(surface: Surface, cloth: Path2D) {
  surface.save();
  surface.clip(cloth);
  const folds = surface.createLinearGradient(70, 0, 442, 0);
  // Thirteen stops over the 372 units of the cloth put one every 31 units. Even ones are dark and
  // odd ones light, so with 12 as the last, both edges end in shade.
  for (let fold = 0; fold <= 12; fold++) {
    const colour = fold % 2 ? 'rgb(255 246 225 / 0.16)' : 'rgb(40 10 50 / 0.2)';
    folds.addColorStop(fold / 12, colour);
  }
  surface.fillStyle = folds;
  surface.fillRect(0, 0, 512, 512);
  surface.restore();
}

function drawTube(surface: Surface, shape: Path2D, colour: string) {
  surface.save();
  surface.strokeStyle = colour;
  surface.lineWidth = 9;
  Object.assign(surface, { shadowColor: colour, shadowBlur: 30 });
  surface.stroke(shape);
  // The second stroke adds its glow to that of the first, which makes the halo stronger without
  // making it wider.
  surface.stroke(shape);
  // The glow is done; without this, the pale core would cast one as well. The core is 3 wide in a
  // tube of 9, which leaves 3 units of colour on both sides.
  surface.shadowBlur = 0;
  surface.strokeStyle = 'rgb(255 255 255 / 0.7)';
  surface.lineWidth = 3;
  surface.stroke(shape);
  surface.restore();
}
