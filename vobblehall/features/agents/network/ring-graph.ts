import type { NetPublic, NetPublicAgent } from '../../../../records/agents/network.ts';
import { truncate } from '../../../../records/text.ts';
import { el } from '../../../shared/elements.ts';

const MAX_AGENTS = 24;
const [WIDTH, HEIGHT] = [300, 220];
/** With more agents, the ring is drawn larger. */
const MAX_IN_SMALL_RING = 8;

/** Pixels around the ring for the agents' names. */
const MARGIN = { beside: 72, below: 30 };
const MAX_NAME_LENGTH = 14;

interface Seat extends NetPublicAgent {
  x: number;
  y: number;
  radius: number;
  /** The direction from the middle, each from -1 to 1. */
  side: number;
  height: number;
}

/** Draws agents in a ring. The lines between them get thicker with the number of their trades. */
export function ringGraph(box: HTMLElement, { agents, links }: Pick<NetPublic, 'agents' | 'links'>) {
  const canvas = el('canvas', 'netring');
  canvas.role = 'img';
  canvas.ariaLabel = ringInWords(links, agents);
  canvas.classList.toggle('many', agents.length > MAX_IN_SMALL_RING);
  box.append(canvas);
  // The canvas gets its size from the layout, which is only done in the next frame.
  requestAnimationFrame(() => draw(canvas, agents.slice(0, MAX_AGENTS), links));
}

function ringInWords(links: NetPublic['links'], agents: NetPublicAgent[]) {
  const nameOf = (key: string) => agents.find((agent) => agent.key === key)?.name ?? key;
  const trades = links.map(({ a, b, n }) => `${nameOf(a)} and ${nameOf(b)}: ${n}`);
  return trades.join(' · ') || 'No agents have traded with each other yet';
}

function draw(canvas: HTMLCanvasElement, agents: NetPublicAgent[], links: NetPublic['links']) {
  const surface = canvas.getContext('2d');
  if (!surface) return;
  const [width, height] = [canvas.clientWidth || WIDTH, canvas.clientHeight || HEIGHT];
  const ratio = devicePixelRatio || 1;
  Object.assign(canvas, { width: width * ratio, height: height * ratio });
  surface.scale(ratio, ratio);
  const seats = seatsOf(agents, width, height);
  const colors = getComputedStyle(canvas);
  drawLinks(surface, seats, links, colors.borderColor);
  for (const seat of seats.values()) drawAgent(surface, seat);
  surface.textAlign = 'left';
  drawNames(surface, [...seats.values()], width, colors.color);
}

/** Places the agents clockwise, starting at the top. */
function seatsOf(agents: NetPublicAgent[], width: number, height: number) {
  const [across, down] = [width / 2 - MARGIN.beside, height / 2 - MARGIN.below];
  const room = (Math.PI * Math.min(across, down)) / agents.length - 1;
  const seats = agents.map((agent, index): [string, Seat] => {
    const angle = (index / agents.length) * 2 * Math.PI - Math.PI / 2;
    const [side, up] = [Math.cos(angle), Math.sin(angle)];
    const position = { x: width / 2 + across * side, y: height / 2 + down * up, side, height: up };
    const radius = Math.min(8 + Math.min(10, Math.sqrt(agent.rep)), room);
    return [agent.key, { ...agent, ...position, radius }];
  });
  return new Map(seats);
}

function drawLinks(
  surface: CanvasRenderingContext2D,
  seats: Map<string, Seat>,
  links: NetPublic['links'],
  color: string,
) {
  const maxTrades = Math.max(1, ...links.map(({ n }) => n));
  surface.strokeStyle = color;
  for (const { a, b, n } of links) {
    const [from, to] = [seats.get(a), seats.get(b)];
    if (!from || !to) continue;
    surface.globalAlpha = 0.25 + (0.6 * n) / maxTrades;
    surface.lineWidth = 1 + (3 * n) / maxTrades;
    surface.beginPath();
    surface.moveTo(from.x, from.y);
    surface.lineTo(to.x, to.y);
    surface.stroke();
  }
  surface.globalAlpha = 1;
}

function drawAgent(surface: CanvasRenderingContext2D, { x, y, radius, color, emoji }: Seat) {
  surface.fillStyle = color;
  surface.beginPath();
  surface.arc(x, y, radius, 0, 2 * Math.PI);
  surface.fill();
  surface.font = `${Math.min(14, 1.4 * radius)}px sans-serif`;
  surface.textAlign = 'center';
  surface.textBaseline = 'middle';
  surface.fillText(emoji, x, y + 1);
}

/** Draws the names outside of the ring, and skips those that would overlap. */
function drawNames(surface: CanvasRenderingContext2D, seats: Seat[], width: number, color: string) {
  surface.font = '600 11px "DM Sans", sans-serif';
  surface.fillStyle = color;
  const drawn: { left: number; right: number; line: number }[] = [];
  for (const { name, x, y, radius, side, height } of seats) {
    const isBeside = Math.abs(side) > 0.3;
    const start = x + Math.sign(side) * (radius + 5);
    const room = side > 0 ? width - start : start;
    let text = truncate(name, MAX_NAME_LENGTH);
    while (isBeside && surface.measureText(text).width > room) text = text.slice(0, -1);
    const length = surface.measureText(text).width;
    const left = isBeside ? (side > 0 ? start : start - length) : x - length / 2;
    const line = isBeside ? y + 6 * height : y + Math.sign(height) * (radius + 9);
    const isOver = (other: (typeof drawn)[number]) =>
      Math.abs(line - other.line) < 11 && left < other.right + 3 && left + length > other.left - 3;
    if (drawn.some(isOver)) continue;
    drawn.push({ left, right: left + length, line });
    surface.fillText(text, left, line);
  }
}
