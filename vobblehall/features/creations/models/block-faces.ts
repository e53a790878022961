import { type Material, vxHash } from '../../../../records/creations/voxels.ts';
import type { Surface } from '../../../map/shapes/paint.ts';

type Rgb = readonly [number, number, number];
type Point = readonly [x: number, y: number];

export interface BlockLook {
  colour: Rgb;
  material: Material;
  a: number;
  isNight: boolean;
  isLit: boolean;
  /** Draws the room behind a pane instead of the pane itself. */
  isBacking: boolean;
  place: readonly [x: number, y: number, z: number];
}

const SKY = { day: [170, 215, 255], night: [40, 60, 120] } as const;
const WINDOW = [255, 186, 72] as const;

/** Returns a CSS colour, with its brightness multiplied. */
export function vxCol(colour: Rgb, factor: number, opacity = 1) {
  const channels = colour.map((channel) => Math.round(Math.min(255, Math.max(0, channel * factor))));
  return opacity === 1 ? `rgb(${channels})` : `rgba(${channels},${opacity})`;
}

/** Paints one side of a block. `corners` are in order, and `light` is the brightness of that side. */
export function paintFace(
  surface: Surface,
  look: BlockLook,
  corners: Point[],
  light: number,
  isTop: boolean,
) {
  const { material, isNight, isBacking, a } = look;
  const brightness = light * (isNight && material !== 'neon' ? 0.46 : 1);
  const fill = fillOf(surface, look, corners, brightness, isTop);
  surface.beginPath();
  for (const corner of corners) surface.lineTo(...corner);
  surface.closePath();
  surface.fillStyle = fill;
  if (material === 'neon') {
    surface.shadowColor = vxCol(look.colour, 1.2);
    surface.shadowBlur = a * (isNight ? 2.2 : 1.1);
    surface.fill();
    surface.shadowBlur = 0;
  } else surface.fill();
  if (material !== 'glass' || isBacking) {
    // Closes the seams between the sides.
    surface.strokeStyle = fill;
    surface.lineWidth = 0.6;
    surface.stroke();
  }
  if (!isBacking) drawDetails(surface, look, corners, brightness, isTop);
}

function fillOf(
  surface: Surface,
  { colour, material, isNight, isLit, isBacking, place }: BlockLook,
  corners: Point[],
  brightness: number,
  isTop: boolean,
) {
  if (material === 'neon') return vxCol(colour, isNight ? 1.15 : 1.05);
  if (material === 'glass') {
    if (isNight && isLit && !isTop) return vxCol(WINDOW, 1, isBacking ? 1 : 0.95);
    const share = isTop ? 0.55 : 0.38;
    const sky = isNight ? SKY.night : SKY.day;
    const mixed = colour.map((channel, index) => channel * (1 - share) + (sky[index] ?? 0) * share);
    const glass = mixed as unknown as Rgb;
    return isBacking ? vxCol(glass, 0.6 * brightness) : vxCol(glass, brightness * (isTop ? 1.08 : 1), 0.78);
  }
  if (material === 'metal' || material === 'gold') {
    const [from, , to] = corners as [Point, Point, Point];
    const shine = surface.createLinearGradient(...from, ...to);
    shine.addColorStop(0, vxCol(colour, brightness * (material === 'gold' ? 1.28 : 1.22)));
    shine.addColorStop(0.55, vxCol(colour, brightness * 0.95));
    shine.addColorStop(1, vxCol(colour, brightness * 0.72));
    return shine;
  }
  const uneven = (vxHash(...place) - 0.5) * (material === 'stone' ? 0.12 : 0.05);
  return vxCol(colour, brightness * (1 + uneven));
}

function drawDetails(
  surface: Surface,
  { colour, material, isNight, a, place: [x, y, z] }: BlockLook,
  corners: Point[],
  brightness: number,
  isTop: boolean,
) {
  const [first, second, third, fourth] = corners as [Point, Point, Point, Point];
  if (material === 'wood' && a >= 4) {
    const share = 0.35 + vxHash(x, z, y) * 0.3;
    const grain = vxCol(colour, brightness * 0.72, 0.6);
    drawLine(
      surface,
      grain,
      Math.max(0.4, 0.06 * a),
      between(first, fourth, share),
      between(second, third, share),
    );
  }
  if (material === 'glass' && !isTop && a >= 3)
    drawLine(
      surface,
      white(isNight ? 0.12 : 0.35),
      Math.max(0.35, 0.05 * a),
      fourth,
      between(first, second, 0.5),
    );
  const isMetal = material === 'metal' || material === 'gold';
  if (!isMetal || !isTop || a < 3 || vxHash(x, y, z) >= 0.3) return;
  surface.fillStyle = white(0.35);
  surface.beginPath();
  surface.arc(...between(first, third, 0.5), 0.18 * a, 0, 2 * Math.PI);
  surface.fill();
}

/** Highlights the edges of a top that have no block behind them. */
export function drawHighlights(surface: Surface, { a, isNight }: BlockLook, from: Point, ends: Point[]) {
  for (const end of ends)
    drawLine(surface, white(isNight ? 0.06 : 0.28), Math.max(0.35, 0.05 * a), from, end);
}

function white(opacity: number) {
  return `rgba(255,255,255,${opacity})`;
}

function between([x, y]: Point, [endX, endY]: Point, share: number): Point {
  return [x + (endX - x) * share, y + (endY - y) * share];
}

function drawLine(surface: Surface, colour: string, width: number, from: Point, to: Point) {
  surface.strokeStyle = colour;
  surface.lineWidth = width;
  surface.beginPath();
  surface.moveTo(...from);
  surface.lineTo(...to);
  surface.stroke();
}
