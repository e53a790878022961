import type { NetPublic, NetPublicAgent } from '../../../../records/agents/network.ts';
import { el } from '../../../shared/elements.ts';

const MOST = 24;
const [WIDTH, HEIGHT] = [300, 220];
/** More agents need a larger ring. */
const MANY = 8;

interface Seat extends NetPublicAgent {
  x: number;
  y: number;
  radius: number;
}

/** Draws who trades with whom: agents in a ring, and lines that are the stronger the more they trade. */
export function ringGraph(box: HTMLElement, { agents, links }: Pick<NetPublic, 'agents' | 'links'>) {
  const canvas = el('canvas', 'netring');
  canvas.role = 'img';
  canvas.ariaLabel = ringInWords(links, agents);
  canvas.classList.toggle('many', agents.length > MANY);
  box.append(canvas);
  // It takes its size from the panel, which is laid out by then.
  requestAnimationFrame(() => draw(canvas, agents.slice(0, MOST), links));
}

function ringInWords(links: NetPublic['links'], agents: NetPublicAgent[]) {
  const nameOf = (key: string) => agents.find((agent) => agent.key === key)?.name ?? key;
  const words = links.map(({ a, b, n }) => `${nameOf(a)} and ${nameOf(b)}: ${n}`);
  return words.join(', ') || 'No agents have traded with each other yet';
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
  drawNames(surface, [...seats.values()], width, colors);
}

/** The first stands at the top, the others follow clockwise. */
export function seatsOf(agents: NetPublicAgent[], width: number, height: number) {
  const ring = Math.min(width, height) / 2 - 28;
  const room = (Math.PI * ring) / agents.length - 1;
  const seats = agents.map((agent, index): [string, Seat] => {
    const angle = (index / agents.length) * 2 * Math.PI - Math.PI / 2;
    const x = width / 2 + ring * Math.cos(angle);
    const y = height / 2 + ring * Math.sin(angle);
    return [agent.key, { ...agent, x, y, radius: Math.min(8 + Math.min(10, Math.sqrt(agent.rep)), room) }];
  });
  return new Map(seats);
}

function drawLinks(
  surface: CanvasRenderingContext2D,
  seats: Map<string, Seat>,
  links: NetPublic['links'],
  color: string,
) {
  const most = Math.max(1, ...links.map(({ n }) => n));
  surface.strokeStyle = color;
  for (const { a, b, n } of links) {
    const [from, to] = [seats.get(a), seats.get(b)];
    if (!from || !to) continue;
    surface.globalAlpha = 0.25 + (0.6 * n) / most;
    surface.lineWidth = 1 + (3 * n) / most;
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

/** Names stand outside the ring, where one fits beside the others. */
function drawNames(
  surface: CanvasRenderingContext2D,
  seats: Seat[],
  width: number,
  { color, backgroundColor }: CSSStyleDeclaration,
) {
  surface.font = '600 11px "DM Sans", sans-serif';
  Object.assign(surface, { fillStyle: color, strokeStyle: backgroundColor, lineWidth: 4 });
  const taken = seats.map(({ x, y, radius }) => ({
    left: x - radius,
    right: x + radius,
    top: y - radius,
    bottom: y + radius,
  }));
  for (const { name, x, y, radius } of seats) {
    const text = name.slice(0, 14);
    const half = surface.measureText(text).width / 2;
    const middle = Math.min(width - half - 2, Math.max(half + 2, x));
    const line = y + radius + 9;
    const place = { left: middle - half, right: middle + half, top: line - 5, bottom: line + 5 };
    const isFree = taken.every(
      (other) =>
        place.left > other.right ||
        place.right < other.left ||
        place.top > other.bottom ||
        place.bottom < other.top,
    );
    if (!isFree) continue;
    taken.push(place);
    surface.strokeText(text, middle, line);
    surface.fillText(text, middle, line);
  }
}
