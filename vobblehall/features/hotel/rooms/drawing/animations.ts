/** Animations in the rooms, such as lights, water and prices. */
import { type Piece, ROOMS, type Room, type RoomKey } from '../../../../../records/hotel.ts';
import { zezoT } from '../../../../core/language/language.ts';
import { css, type Rgb } from '../../../../map/light/colours.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { CUR } from '../../../../map/light/light.ts';
import { area, bar, line, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { drawLamplight } from '../../../indoors/drawing/lamplight.ts';
import { drawOnBackWall, drawOnFloor } from '../../../indoors/drawing/surfaces.ts';
import { at } from '../../../indoors/view.ts';
import { LENGTH, WALL } from '../size.ts';
import { chartOf, tickerText } from './ticker.ts';

const NEON: Rgb[] = [
  [255, 70, 200],
  [60, 220, 255],
  [255, 200, 70],
  [150, 90, 255],
];
const RISING = '#4fe0a0';
const FALLING = '#ff6b66';

/** Draws the animations on the floor, below all guests. */
export function drawFloorAnimations(surface: Surface, key: RoomKey, seconds: number) {
  const { dance, f }: Room = ROOMS[key];
  if (dance) drawDanceFloor(surface, dance, seconds);
  const pool = f.find(({ code }) => code === 'ho_pool');
  if (pool) drawPool(surface, pool, seconds);
  if (key === 'trade') drawTicker(surface, seconds);
}

function drawDanceFloor(
  surface: Surface,
  [x, y, w, d]: readonly [number, number, number, number],
  seconds: number,
) {
  drawOnFloor(surface, () => {
    for (let i = x; i < x + w; i++)
      for (let j = y; j < y + d; j++) {
        const beat = Math.floor(seconds * 2);
        const hue = (37 * i + 53 * j + 80 * beat + 25 * seconds) % 360;
        const bright = 34 + 20 * Math.sin(4 * seconds + i + j);
        bar(surface, `hsl(${hue.toFixed()},88%,${bright.toFixed()}%)`, i + 0.04, j + 0.04, 0.92, 0.92);
      }
  });
}

function drawPool(surface: Surface, { i, j, w, d }: Piece, seconds: number) {
  const corners = (edge: number) =>
    [
      at(i - edge, j - edge),
      at(i + w + edge, j - edge),
      at(i + w + edge, j + d + edge),
      at(i - edge, j + d + edge),
    ] as const;
  const [back, right, front, left] = corners(0);
  area(surface, '#efe9df', ...corners(0.2));
  area(surface, '#c9bfb0', ...corners(0.05));
  const water = surface.createLinearGradient(...back, ...front);
  const { night } = CUR;
  water.addColorStop(0, css([20, 120 + 30 * night, 190 + 10 * night], 1));
  water.addColorStop(1, css([116 - 40 * night, 225, 255], 1));
  if (night > 0.2) shine(surface, glowImg(40, 170, 220), 0.5 * night, ...at(i + w / 2, j + d / 2), 330, 175);
  area(surface, water, back, right, front, left);
  area(
    surface,
    'rgba(10,60,110,.35)',
    back,
    right,
    at(i + w, j + 0.3),
    at(i + 0.3, j + 0.3),
    at(i + 0.3, j + d),
    left,
  );
  drawOnFloor(surface, () => {
    surface.strokeStyle = 'rgba(255,255,255,.34)';
    surface.lineWidth = 0.05;
    surface.beginPath();
    for (let wave = 0; wave < 11; wave++) {
      const [x, y] = [i + 0.5 + ((wave * 1.37) % (w - 1.2)), j + 0.5 + ((wave * 2.11) % (d - 1))];
      const drift = 0.2 * Math.sin(seconds + wave);
      surface.moveTo(x + drift, y);
      surface.quadraticCurveTo(x + 0.25 + drift, y - 0.14, x + 0.55 + drift, y + 0.02);
    }
    surface.stroke();
  });
}

function drawTicker(surface: Surface, seconds: number) {
  const texts = tickerText();
  drawOnBackWall(surface, () => {
    const [top, height] = [-0.995 * WALL, 13];
    bar(surface, '#0a0d13', 18, top, LENGTH - 36, height);
    surface.beginPath();
    surface.rect(20, top, LENGTH - 40, height);
    surface.clip();
    surface.font = '700 9.5px ui-monospace, monospace';
    surface.textAlign = 'left';
    const width = texts.reduce((sum, { text }) => sum + 5.75 * text.length + 14, 0);
    if (!width) return;
    let x = 20 - ((seconds * 28) % width);
    while (x < LENGTH)
      for (const { text, isUp } of texts) {
        surface.fillStyle = isUp ? RISING : FALLING;
        if (x > -120 && x < LENGTH) surface.fillText(text, x, top + 9.8);
        x += 5.75 * text.length + 14;
      }
  });
}

/** The height of the fountain's upper bowl above the water. */
const UPPER_BOWL_HEIGHT = 15;

type Extra = (surface: Surface, piece: Piece, seconds: number, key: RoomKey) => void;

/** Animations and texts on furniture. */
const EXTRAS: Partial<Record<Piece['code'], Extra>> = {
  ho_fountain(surface, { i, j, w, d }, seconds) {
    const [x, y] = at(i + w / 2, j + d / 2);
    // Water only runs over the front edge of the upper bowl, as the back is hidden.
    surface.lineCap = 'round';
    surface.lineWidth = 1.1;
    for (let drop = 0; drop < 26; drop++) {
      const share = (0.9 * seconds + drop * 0.618) % 1;
      const angle = -0.15 + ((drop + 0.5) / 26) * (Math.PI + 0.3);
      const fallen = UPPER_BOWL_HEIGHT * share ** 2;
      const [across, down] = [Math.cos(angle) * (19 + 5 * share), Math.sin(angle) * (9.5 + 2.5 * share)];
      surface.strokeStyle = css([226, 246, 255], 0.85 - 0.35 * share);
      surface.beginPath();
      surface.moveTo(x + across, y - 27 + down + fallen);
      surface.lineTo(x + across, y - 27 + down + fallen + 1.5 + 2.5 * share);
      surface.stroke();
    }
    for (let ring = 0; ring < 3; ring++) {
      const share = (0.5 * seconds + ring / 3) % 1;
      surface.strokeStyle = css([255, 255, 255], 0.4 * (1 - share));
      surface.beginPath();
      surface.ellipse(x, y - 12, 24 + 6 * share, 12 + 3 * share, 0, 0.1, Math.PI - 0.1);
      surface.stroke();
    }
  },
  ho_speaker(surface, { i, j }, seconds) {
    const beat = 0.86 + 0.12 * Math.abs(Math.sin(seconds * 6));
    for (const height of [17, 39]) {
      surface.save();
      surface.transform(1, 0.5, 0, 1, ...at(i + 0.5, j + 0.87, height));
      spot(surface, 'rgba(12,10,20,.72)', 0, 0, 8 * beat, 10 * beat);
      spot(surface, 'rgba(255,90,210,.75)', 0, 0, 3 * beat, 3.7 * beat);
      surface.restore();
    }
  },
  ho_desk(surface, { i, j, w }) {
    surface.save();
    surface.transform(1, 0.5, 0, 1, ...at(i + w / 2, j + 0.93, 20.5));
    surface.font = '800 6.6px Unbounded, sans-serif';
    surface.textAlign = 'center';
    surface.fillStyle = '#ffdf8e';
    surface.fillText(zezoT('RECEPTION'), 0, 2.4, 43);
    surface.restore();
  },
  ho_dj(surface, { i, j, w }, seconds) {
    for (let light = 0; light < 8; light++) {
      const [x, y] = at(i + 0.12 + ((light + 0.5) * (w - 0.24)) / 8, j + 0.92, 40);
      spot(surface, `hsl(${(90 * seconds + 45 * light) % 360},95%,64%)`, x, y, 2.1);
    }
  },
  fu_lamp: (surface, { i, j }) => drawLamplight(surface, i, j),
  fu_tv(surface, { i, j }, seconds, key) {
    const [x, y] = at(i + 1, j + 0.5);
    surface.save();
    surface.transform(1, 0.45, 0, 1, x - 19.5, y - 63.5);
    if (key === 'disco') drawSound(surface, SCREEN, seconds + i);
    else drawChart(surface, SCREEN, i);
    surface.restore();
  },
};

const SCREEN = [46, 27.5] as const;

function drawChart(surface: Surface, [width, height]: readonly [number, number], index: number) {
  bar(surface, '#0c131d', 0, 0, width, height);
  const heights = chartOf(index);
  const step = (width - 8) / Math.max(1, heights.length - 1);
  const points = heights.map((share, at): [number, number] => [
    4 + at * step,
    height - 5 - share * (height - 10),
  ]);
  const [first = 0] = heights;
  const isUp = (heights.at(-1) ?? 0) >= first;
  for (const y of [0.3, 0.6]) bar(surface, 'rgba(255,255,255,.09)', 0, height * y, width, 0.6);
  area(surface, isUp ? 'rgba(79,224,160,.2)' : 'rgba(255,107,102,.2)', [4, height - 3], ...points, [
    width - 4,
    height - 3,
  ]);
  line(surface, isUp ? RISING : FALLING, 1.5, ...points);
}

function drawSound(surface: Surface, [width, height]: readonly [number, number], seconds: number) {
  bar(surface, '#120a1e', 0, 0, width, height);
  for (let tone = 0; tone < 9; tone++) {
    const loud = height * (0.2 + 0.6 * Math.abs(Math.sin(seconds * (3 + (tone % 4)) + tone * 1.3)));
    bar(surface, `hsl(${290 + 12 * tone},95%,66%)`, 3 + tone * 4.6, height - 2 - loud, 3.2, loud);
  }
}

export function drawExtras(surface: Surface, piece: Piece, seconds: number, key: RoomKey) {
  EXTRAS[piece.code]?.(surface, piece, seconds, key);
}

/** Draws a dance floor's lights and mirror ball, above all guests. */
export function drawOverheadAnimations(surface: Surface, key: RoomKey, seconds: number) {
  const { dance }: Room = ROOMS[key];
  if (!dance) return;
  for (let beam = 0; beam < 10; beam++) {
    const angle = seconds * 0.5 + beam * 0.63;
    const [x, y] = at(6 + 5 * Math.cos(angle) * Math.sin(beam * 1.7), 6 + 5 * Math.sin(angle * 0.8 + beam));
    const [r, g, b] = NEON[beam % NEON.length] ?? [255, 255, 255];
    shine(surface, glowImg(r, g, b), 0.5, x, y, 74, 37);
  }
  const [x, y] = at(6, 6, 190);
  bar(surface, 'rgba(220,220,240,.5)', x - 0.5, y - 60, 1, 60);
  shine(surface, glowImg(200, 180, 255), 0.55, x, y, 90, 90);
  spot(surface, '#b9bfd6', x, y, 15);
  for (let row = -2; row <= 2; row++)
    for (let column = -3; column <= 3; column++) {
      const wide = Math.sqrt(Math.max(0, 1 - (row / 2.9) ** 2));
      const rotation = ((column + ((seconds * 1.5) % 1)) / 3.5) * wide;
      if (Math.abs(rotation) > wide) continue;
      const bright = 0.25 + 0.75 * Math.abs(Math.sin(seconds * 3 + row * 2 + column * 5));
      bar(
        surface,
        `rgba(255,255,255,${bright.toFixed(2)})`,
        x + rotation * 13 - 1.5,
        y + row * 5 - 1.8,
        3,
        3.6,
      );
    }
}
