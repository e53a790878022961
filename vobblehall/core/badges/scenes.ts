/**
 * The backgrounds of badges. `behind` is clipped to the core, and `before` covers the emblem. Each badge has its own
 * colours for "metal" (the frame), "shadow" (its dark side), "accent" (the emblem) and "spark" (a warm spot).
 */
export interface Scene {
  behind?: string;
  before?: string;
}

export const scenes = {
  rays: { behind: rays(50, 50, 12) },
  sunrise: { behind: rays(50, 78, 18) + area('M10 90V76Q50 60 90 76V90z', 0.7) },
  spotlights: { behind: area('M14 90 36 6 62 90zM86 90 64 6 38 90z', 0.32) },
  laurel: { behind: laurel() },
  glory: { behind: rays(50, 50, 12) + laurel() },
  halves: { behind: area('M50 0H100V100H50z', 0.42) },
  night: {
    behind: stars([31, 31, 4], [70, 27, 5], [77, 50, 3.5], [23, 52, 3.5], [32, 72, 4], [69, 71, 4.5]),
  },
  moonlight: {
    behind: discs(0.5, [64, 34, 19]) + stars([30, 30, 4.5], [25, 54, 3.5], [75, 64, 4], [32, 72, 3]),
  },
  rainbow: {
    behind:
      [0.75, 0.55, 0.35].map((opacity, i) => arc(50, 76, 44 - i * 7, 5, opacity)).join('') +
      stars([27, 34, 4], [75, 36, 5]),
  },
  grid: { behind: grid() },
  bars: { behind: bars() },
  fund: {
    behind: bars(0.2),
    before:
      '<circle cx="65" cy="65" r="11" fill="spark" stroke="shadow" stroke-width="2.5"/><path d="M65 58V72M69 61.5Q61 59 61.5 63 63 65 66 65.5 70 67 68 69 65 70 61 68.5" fill="none" stroke="shadow" stroke-width="2.2" stroke-linecap="round"/>',
  },
  skyline: {
    behind: area('M14 90V56H24V44H31V60H36V34H43V52H48V20H52V52H57V34H64V60H69V44H76V56H86V90z', 0.42),
  },
  wall: { behind: area('M14 90V54H24V60H32V54H42V60H50V54H60V60H68V54H78V60H90V90z', 0.5) },
  meadow: { behind: area('M0 66Q26 50 54 66T100 62V90H0z', 0.45) + area('M0 78Q30 62 100 78V90H0z', 0.6) },
  crowd: {
    behind: [24, 37, 50, 63, 76].map((x, i) => person(x, i % 2 ? 62 : 66)).join(''),
  },
  steps: { behind: area('M36 58H64V90H36zM14 66H34V90H14zM66 72H86V90H66z', 0.5) },
  jungle: { behind: [-66, -36, 36, 66].map(palmLeaf).join('') },
  sea: {
    behind:
      area('M10 62Q20 55 30 62T50 62 70 62 90 62V90H10z', 0.45) +
      area('M5 72Q15 65 25 72T45 72 65 72 85 72 95 72V90H5z', 0.55),
    before: bright('M38 32C38 25 31 24 30 28M38 32C38 25 45 24 46 28', 3),
  },
  sound: { behind: sound(30) + sound(38) },
  script: {
    behind: course(
      'M22 62Q26 54 30 62T38 62 46 62 54 62 62 62 70 62M40 72Q44 64 48 72T56 72 64 72',
      2.4,
      0.75,
    ),
  },
  clash: {
    behind:
      '<path d="M50 22 54 38 66 26 61 42 78 40 64 50 78 60 61 58 66 74 54 62 50 78 46 62 34 74 39 58 22 60 36 50 22 40 39 42 34 26 46 38z" fill="spark" opacity=".85"/>',
  },
  crash: {
    behind: grid(),
    before:
      '<path d="M70 78C62 78 58 73 59 68 60 64 63 63 63 58 67 60 68 63 68 65 70 63 70 60 69 57 76 60 81 66 80 71 79 75 75 78 70 78z" fill="spark" stroke="shadow" stroke-width="1.5"/>',
  },
  minute: {
    before:
      '<path d="M66 50V46M63 45.5H69" stroke="accent" stroke-width="3.5"/><circle cx="66" cy="62" r="11" fill="#fff" stroke="shadow" stroke-width="3"/><path d="M66 62V54A8 8 0 0 1 73 66z" fill="spark"/><path d="M66 62V55M66 62 72 65" stroke="#3a1c24" stroke-width="2" stroke-linecap="round"/>',
  },
  service: {
    behind: area('M0 46 50 12 100 46V60L50 26 0 60zM0 74 50 40 100 74V88L50 54 0 88z', 0.45),
    before:
      '<path d="M66 52 70 60.5 79 61.5 72 67.5 74 76.5 66 72 58 76.5 60 67.5 53 61.5 62 60.5z" fill="spark" stroke="shadow" stroke-width="2" stroke-linejoin="round"/>',
  },
  heart: {
    before:
      '<path d="M67 76C58 70 55 66 55 61A6 6 0 0 1 67 59 6 6 0 0 1 79 61C79 66 76 70 67 76z" fill="spark" stroke="shadow" stroke-width="2.2"/>',
  },
  embers: {
    behind: discs(0.9, [30, 36, 2.4], [69, 32, 3], [74, 50, 2], [26, 56, 3], [33, 70, 2], [67, 67, 2.6]),
  },
  coins: { behind: discs(0.75, [28, 38, 5], [72, 40, 6], [25, 62, 6], [75, 63, 5]) },
  confetti: {
    behind: area(
      'M28 30l6 2-2 6-6-2zM66 24l6-2 2 6-6 2zM76 44l5 3-3 5-5-3zM20 50l6 1-1 6-6-1zM30 70l5-3 3 5-5 3zM66 70l6 2-2 6-6-2zM47 18l6 1-1 5-6-1z',
      0.9,
    ),
  },
  crosshair: { before: bright('M50 18V34M50 66V82M18 50H34M66 50H82', 4) },
  arrow: {
    before: `<path d="M50 50 74 26M68 24V32H76L82 26H74V18z" fill="#fff" stroke="#fff" stroke-width="3.5" stroke-linejoin="round" stroke-linecap="round"/>`,
  },
  lens: {
    before:
      '<path d="M66 66 75 75" stroke="shadow" stroke-width="9" stroke-linecap="round"/><circle cx="60" cy="60" r="10" fill="shadow" opacity=".8"/><path d="M67 67 75 75" stroke="accent" stroke-width="5" stroke-linecap="round"/><circle cx="60" cy="60" r="9" fill="#fff" fill-opacity=".3" stroke="accent" stroke-width="3.5"/>',
  },
  claws: {
    before: `<path d="M66 28 56 44M74 32 60 54M78 42 68 58" fill="none" stroke="#fff" stroke-width="3" stroke-linecap="round"/>`,
  },
  week: { behind: [-66, -44, -22, 0, 22, 44, 66].map((turn) => onCircle(turn, 29, 3)).join('') },
  ten: { behind: Array.from({ length: 10 }, (_, i) => onCircle(i * 36 + 18, 27, 3.6)).join('') },
  threeStars: {
    behind: rays(50, 50, 12),
    before: stars([36, 57, 6], [50, 55, 7], [64, 57, 6]).replace('accent', '#fff'),
  },
} satisfies Record<string, Scene>;

type Placement = [x: number, y: number, size: number];

function rays(x: number, y: number, count: number) {
  const edge = (turn: number) => {
    const angle = (turn / count) * 2 * Math.PI;
    return `${Math.round(x + 90 * Math.sin(angle))} ${Math.round(y - 90 * Math.cos(angle))}`;
  };
  const wedges = Array.from({ length: count }, (_, i) => `M${x} ${y}L${edge(i - 0.25)}L${edge(i + 0.25)}z`);
  return area(wedges.join(''), 0.42);
}

function bars(opacity = 0.42) {
  return area('M20 66H29V90H20zM32 56H41V90H32zM44 48H53V90H44zM56 38H65V90H56zM68 26H77V90H68z', opacity);
}

function grid() {
  return course(
    'M10 34H90M10 46H90M10 58H90M10 70H90M26 10V90M38 10V90M50 10V90M62 10V90M74 10V90',
    1.2,
    0.5,
  );
}

function laurel() {
  const leaf = (side: number, i: number) =>
    `<path d="M0-24C4-27 4-32 0-36-4-32-4-27 0-24z" transform="translate(50 51)rotate(${side * (158 - i * 21)})rotate(${side * 38} 0 -30)"/>`;
  const branch = (side: number) => Array.from({ length: 6 }, (_, i) => leaf(side, i)).join('');
  return `<g fill="metal">${branch(1)}${branch(-1)}</g>`;
}

function stars(...places: Placement[]) {
  const star = ([x, y, size]: Placement) =>
    `M${x} ${y - size}Q${x} ${y} ${x + size} ${y}Q${x} ${y} ${x} ${y + size}Q${x} ${y} ${x - size} ${y}Q${x} ${y} ${x} ${y - size}z`;
  return `<path d="${places.map(star).join('')}" fill="accent"/>`;
}

function person(x: number, y: number) {
  return `${discs(0.55, [x, y, 5])}${area(`M${x - 7} 90V${y + 13}a7 7 0 0 1 14 0V90z`, 0.55)}`;
}

function palmLeaf(turn: number) {
  return `<path d="M50 84C38 60 40 30 50 12 60 30 62 60 50 84z" fill="metal" opacity=".45" transform="rotate(${turn} 50 84)"/>`;
}

function arc(x: number, y: number, radius: number, width: number, opacity: number) {
  return course(`M${x - radius} ${y}a${radius} ${radius} 0 0 1 ${radius * 2} 0`, width, opacity);
}

function sound(radius: number) {
  const reach = Math.round(radius * 0.8);
  const rise = Math.round(radius * 0.6);
  return course(
    `M${50 - reach} ${48 - rise}a${radius} ${radius} 0 0 0 0 ${rise * 2}M${50 + reach} ${48 - rise}a${radius} ${radius} 0 0 1 0 ${rise * 2}`,
    3.5,
    0.7,
  );
}

function onCircle(turn: number, distance: number, radius: number) {
  return `<circle cx="50" cy="${50 - distance}" r="${radius}" fill="metal" transform="rotate(${turn} 50 50)"/>`;
}

function discs(opacity: number, ...places: Placement[]) {
  const disc = ([x, y, radius]: Placement) =>
    `<circle cx="${x}" cy="${y}" r="${radius}" fill="metal" opacity="${opacity}"/>`;
  return places.map(disc).join('');
}

function area(outline: string, opacity: number) {
  return `<path d="${outline}" fill="metal" opacity="${opacity}"/>`;
}

function course(line: string, width: number, opacity: number) {
  return `<path d="${line}" fill="none" stroke="metal" stroke-width="${width}" stroke-linecap="round" opacity="${opacity}"/>`;
}

function bright(line: string, width: number) {
  return `<path d="${line}" fill="none" stroke="accent" stroke-width="${width}" stroke-linecap="round"/>`;
}
