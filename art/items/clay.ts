/** SVG shapes that all items are made of. The light comes from the top left, and the box is 100 × 100. */

const night = '#3b0f35';
const sun = '#fff3d0';
let clays = 0;

/** Mixes two colours. `share` is the part of the second one. */
export function mix(colour: string, other: string, share: number) {
  const part = (hex: string, at: number) => Number.parseInt(hex.slice(at, at + 2), 16);
  return `#${[1, 3, 5]
    .map((at) => Math.round(part(colour, at) * (1 - share) + part(other, at) * share))
    .map((value) => value.toString(16).padStart(2, '0'))
    .join('')}`;
}

/** A rounded body with light, shadow and outline. Patterns are clipped to it. */
export function clay(outline: string, colour: string, ...patterns: string[]) {
  const id = `clay${++clays}`;
  const around = (by: number) =>
    `<path d="M-60-60H160V160H-60z${outline}" fill-rule="evenodd" transform="translate(${-by} ${-by * 1.3})"`;
  return [
    `<clipPath id="${id}"><path d="${outline}"/></clipPath>`,
    `<linearGradient id="${id}g" x1=".2" y1="0" x2=".7" y2="1"><stop offset="0" stop-color="${mix(colour, sun, 0.22)}"/><stop offset="1" stop-color="${mix(colour, night, 0.12)}"/></linearGradient>`,
    `<g clip-path="url(#${id})"><path d="${outline}" fill="url(#${id}g)"/>${patterns.join('')}`,
    `${around(3.4)} fill="${night}" opacity=".22"/>${around(-2)} fill="${sun}" opacity=".4"/></g>`,
    `<path d="${outline}" fill="none" stroke="${mix(colour, night, 0.62)}" stroke-width="2.6" stroke-linejoin="round"/>`,
  ].join('');
}

export function patch(outline: string, colour: string, opacity = 1) {
  return `<path d="${outline}" fill="${colour}" opacity="${opacity}"/>`;
}

export function line(course: string, colour: string, width: number, opacity = 1) {
  return `<path d="${course}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" opacity="${opacity}"/>`;
}

/** A round bar, such as a fishing rod. */
export function bar(course: string, colour: string, width: number) {
  return [
    line(course, mix(colour, night, 0.62), width + 5),
    line(course, colour, width),
    `<g transform="translate(${-width * 0.18} ${-width * 0.18})">${line(course, mix(colour, sun, 0.6), width * 0.3, 0.9)}</g>`,
  ].join('');
}

export function disc(x: number, y: number, radius: number, colour: string, opacity = 1) {
  return `<circle cx="${x}" cy="${y}" r="${radius}" fill="${colour}" opacity="${opacity}"/>`;
}

/** The outline of a circle or an ellipse. */
export function oval(x: number, y: number, across: number, down = across) {
  return `M${x - across} ${y}a${across} ${down} 0 1 1 ${2 * across} 0a${across} ${down} 0 1 1 ${-2 * across} 0z`;
}

export function eye(x: number, y: number, size: number) {
  return disc(x, y, size, '#2b1220') + disc(x - size * 0.3, y - size * 0.35, size * 0.38, '#ffffff');
}

export function turned(degrees: number, ...parts: string[]) {
  return `<g transform="rotate(${degrees} 50 50)">${parts.join('')}</g>`;
}

export function placed(x: number, y: number, scale: number, ...parts: string[]) {
  return `<g transform="translate(${x} ${y})scale(${scale})">${parts.join('')}</g>`;
}

/** Mirrors parts horizontally. */
export function mirrored(...parts: string[]) {
  return `<g transform="matrix(-1 0 0 1 100 0)">${parts.join('')}</g>`;
}
