/** The emblems in the middle of badges, in a box of 100 × 100. Each badge has its own colour for "accent". */
export const G = {
  bull: [
    fill(
      'M24 31C19 42 24 53 39 51L43 41C33 43 26 40 24 31zM76 31C81 42 76 53 61 51L57 41C67 43 74 40 76 31z',
    ),
    fill('M39 51C32 50 27 53 25 58 31 61 37 59 41 56zM61 51C68 50 73 53 75 58 69 61 63 59 59 56z'),
    fill(
      'M50 37C58 37 63 41 63 48 63 54 61 58 61 64 61 71 57 75 50 75 43 75 39 71 39 64 39 58 37 54 37 48 37 41 42 37 50 37z',
    ),
    shade('M42 39 46 47 48 43 50 49 52 43 54 47 58 39Q50 35 42 39z', 0.25),
    '<ellipse cx="50" cy="66" rx="10.5" ry="7.5" fill="#fff" opacity=".3"/>',
    spot(43.5, 54, 2.6, 0.6),
    spot(56.5, 54, 2.6, 0.6),
    spot(46, 65, 2.2, 0.45),
    spot(54, 65, 2.2, 0.45),
  ],
  bear: [
    disc(34, 34, 8),
    disc(66, 34, 8),
    disc(50, 53, 20),
    spot(34, 35, 4, 0.25),
    spot(66, 35, 4, 0.25),
    '<ellipse cx="50" cy="60" rx="8" ry="6" fill="#000" opacity=".3"/>',
    shade('M46 57H54L50 61z', 0.5),
    spot(43, 49, 2.4, 0.5),
    spot(57, 49, 2.4, 0.5),
  ],
  bell: [
    disc(50, 24, 4),
    fill('M50 26C39 26 35 34 35 44 35 54 32 58 28 63H72C68 58 65 54 65 44 65 34 61 26 50 26z'),
    disc(50, 69, 5),
    shade('M57 28C63 31 65 37 65 44 65 54 68 58 72 63H60C58 52 60 40 57 28z', 0.16),
    shine('M41 36C39 41 40 49 37 56', 3),
  ],
  candles: [
    fill('M27 44H37V66H27zM31 37H33V73H31z'),
    fill('M45 34H55V58H45zM49 27H51V66H49z'),
    fill('M63 28H73V50H63zM67 21H69V58H67z'),
    shade('M33 44H37V66H33zM51 34H55V58H51zM69 28H73V50H69z', 0.16),
  ],
  up: [line('M26 66 40 52 49 59 69 37M58 30H72V44', 6)],
  down: [line('M26 34 40 48 49 41 69 63M58 70H72V56', 6)],
  facade: [
    fill('M50 22 76 34H24zM26 36H74V40H26z'),
    fill('M27 42H33V64H27zM37 42H43V64H37zM47 42H53V64H47zM57 42H63V64H57zM67 42H73V64H67zM22 66H78V72H22z'),
    spot(50, 29.5, 2.6, 0.3),
    shade('M31 42H33V64H31zM41 42H43V64H41zM51 42H53V64H51zM61 42H63V64H61zM71 42H73V64H71z', 0.2),
  ],
  peaks: [
    fill('M22 70 40 40 48 52 58 34 78 70z'),
    shade('M40 40 48 52 43 61 46 70H36zM58 34 78 70H60L63 58z', 0.18),
    '<path d="M40 40 45.3 48 42 46.5 39.5 50 37 46.5 35.2 48zM58 34 64.1 45 61 43.5 58 48 55 43.5 51.9 45z" fill="#fff" opacity=".85"/>',
  ],
  coin: [ring(50, 50, 22, 5), letter('$', 60, 28)],
  crown: [
    fill('M24 64 21 36 36 48 50 28 64 48 79 36 76 64zM24 66H76V72H24z'),
    disc(21, 35, 3.5),
    disc(50, 27, 4),
    disc(79, 35, 3.5),
    shade('M50 28 64 48 79 36 76 64H50z', 0.14),
    shade('M50 51 54 56 50 61 46 56z', 0.35),
  ],
  rocket: [
    '<path d="M45 66 50 78 55 66z" fill="#ffb347"/>',
    fill('M41 46 31 60 32 70 42 64zM59 46 69 60 68 70 58 64z'),
    fill('M50 20C61 29 63 46 58 64H42C37 46 39 29 50 20z'),
    shade('M50 20C61 29 63 46 58 64H50C56 48 56 32 50 20z', 0.18),
    spot(50, 42, 5, 0.4),
    shine('M44 40C44 36 45 33 47 30', 2.5),
  ],
  moon: [fill('M57 24A27 27 0 1 0 76 66 21 21 0 0 1 57 24z'), spot(36, 50, 4, 0.2), spot(47, 66, 3, 0.2)],
  gem: [
    fill('M32 38 40 28H60L68 38 50 72z'),
    shade('M60 28 68 38 50 72 58 38z', 0.16),
    '<path d="M32 38H68M40 28 43 38 50 72 57 38 60 28" fill="none" stroke="#000" stroke-width="2" stroke-linejoin="round" opacity=".25"/>',
    shine('M38 35 42 30', 2.5),
  ],
  flame: [
    fill('M50 20C52 31 68 38 68 54A18 18 0 0 1 32 54C32 46 36 42 39 36 40 41 43 43 45 42 48 36 46 28 50 20z'),
    '<path d="M51 45C52 51 58 53 58 60A8 8 0 0 1 42 60C42 54 49 52 51 45z" fill="#fff" opacity=".45"/>',
  ],
  target: [ring(50, 50, 22, 5), ring(50, 50, 11, 5), disc(50, 50, 3.5)],
  note: [
    box(31, 24, 38, 50, 4),
    '<path d="M38 36H62M38 45H62M38 54H54" stroke="#000" stroke-width="4" opacity=".35"/>',
  ],
  question: [letter('?', 67, 46)],
  chat: [
    fill('M32 26H68A6 6 0 0 1 74 32V56A6 6 0 0 1 68 62H44L32 72V62A6 6 0 0 1 26 56V32A6 6 0 0 1 32 26z'),
    spot(39, 44, 3.2, 0.35),
    spot(50, 44, 3.2, 0.35),
    spot(61, 44, 3.2, 0.35),
  ],
  flag: [
    box(32, 22, 5, 54, 2),
    fill('M37 24H67L60 34 67 44H37z'),
    shade('M37 24H44V44H37zM52 24H60V44H52z', 0.13),
  ],
  pie: [
    fill('M50 50V26A24 24 0 1 1 29.2 38z'),
    '<path d="M46 46V22A24 24 0 0 0 25.2 34z" fill="accent" opacity=".7"/>',
    shade('M50 50 73 57A24 24 0 0 1 43 73z', 0.18),
  ],
  swords: [
    line('M28 26 58 56M72 26 42 56', 6),
    line('M53 65 66 52M47 65 34 52', 4.5),
    fill('M61 63 65 59 74 68 70 72zM39 63 35 59 26 68 30 72z'),
    '<path d="M29 28 49 48M71 28 57 42" stroke="#000" stroke-width="1.6" opacity=".3"/>',
  ],
  star: [fill('M50 22 58 39 76 41 62 53 66 71 50 62 34 71 38 53 24 41 42 39z')],
  check: [line('M30 52 43 65 70 36', 9)],
  eye: [
    fill('M22 50Q50 14 78 50 50 86 22 50z'),
    spot(50, 50, 9, 0.45),
    '<circle cx="53" cy="46.5" r="2.8" fill="#fff" opacity=".9"/>',
  ],
  hourglass: [
    fill('M32 22H68V27H32zM32 73H68V78H32z'),
    fill('M36 28H64C64 40 56 44 53 50 56 56 64 60 64 72H36C36 60 44 56 47 50 44 44 36 40 36 28z'),
    shade('M41 36H59C57 41 53 44 50 48 47 44 43 41 41 36zM50 58 59 70H41z', 0.35),
  ],
  paper: [
    fill('M30 24H58L70 36V76H30z'),
    shade('M58 24 70 36H58z', 0.25),
    '<path d="M36 50 44 56 52 48 60 56" fill="none" stroke="#000" stroke-width="3" opacity=".35"/>',
  ],
  calendar: [
    box(26, 30, 48, 42, 5),
    shade('M26 35A5 5 0 0 1 31 30H69A5 5 0 0 1 74 35V40H26z', 0.25),
    box(34, 24, 5, 12, 2),
    box(61, 24, 5, 12, 2),
    '<path d="M34 52H39M47.5 52H52.5M61 52H66M34 62H39M47.5 62H52.5" stroke="#000" stroke-width="5" opacity=".35"/>',
  ],
  quill: [
    fill('M70 22C52 24 38 36 36 58L30 72 33 73 40 61C58 60 70 44 70 22z'),
    '<path d="M38 60C44 48 52 38 62 30" fill="none" stroke="#000" stroke-width="2" opacity=".3"/>',
    shade('M50 44 62 46 66 38zM44 52 54 54 58 51z', 0.15),
  ],
  unicorn: [
    fill('M51 18 56 41 47 42z'),
    fill('M47 36C34 37 25 46 23 60 27 58 28 60 26 69 31 66 32 68 31 76H42C40 62 44 52 53 43z'),
    fill(
      'M46 38C52 37 58 40 62 45L75 59C77 63 73 69 68 68 63 66 60 63 55 63 54 68 59 71 60 76H34C34 62 34 46 46 38z',
    ),
    shade('M47 36C34 37 25 46 23 60 27 58 28 60 26 69 31 66 32 68 31 76H37C36 62 38 48 47 36z', 0.28),
    '<path d="M49 35 55 33M49.5 29 53.5 27" stroke="#000" stroke-width="2" opacity=".35"/>',
    spot(58, 50, 2.6, 0.6),
    spot(70, 62, 1.6, 0.45),
  ],
  cup: [
    line('M33 30H25C25 41 29 46 37 47M67 30H75C75 41 71 46 63 47', 4),
    fill('M32 24H68V38C68 50 60 56 50 56 40 56 32 50 32 38z'),
    fill('M46 55H54V66H46zM36 65H64V72H36z'),
    shade('M57 24H68V38C68 49 61 55 53 56 58 48 58 36 57 24z', 0.16),
    shine('M38 29V38C38 42 39 45 41 47', 3),
  ],
  ape: [
    disc(27, 48, 7),
    disc(73, 48, 7),
    fill('M50 27C54 22 58 23 59 25 57 25 56 27 56 29z'),
    disc(50, 50, 22),
    spot(26, 48, 3.5, 0.25),
    spot(74, 48, 3.5, 0.25),
    '<path d="M50 41C46 34 34 36 34 46 34 50 36 53 39 55H61C64 53 66 50 66 46 66 36 54 34 50 41z" fill="#fff" opacity=".35"/>',
    '<ellipse cx="50" cy="58" rx="14" ry="10" fill="#000" opacity=".22"/>',
    spot(43, 46, 3.2, 0.65),
    spot(57, 46, 3.2, 0.65),
    '<path d="M47.5 53V54M52.5 53V54M42 60Q50 66 58 60" fill="none" stroke="#000" stroke-width="2.4" stroke-linecap="round" opacity=".5"/>',
  ],
  whale: [
    fill(
      'M20 52C20 40 32 34 44 36 57 38 62 51 72 52 75 48 78 46 84 45 85 50 83 54 80 56 83 58 85 62 84 67 78 66 75 64 72 60 63 70 50 72 38 69 27 66 20 60 20 52z',
    ),
    '<path d="M21 57C30 63 44 64 57 59L66 64C57 70 48 71 38 69 29 67 23 63 21 57z" fill="#fff" opacity=".4"/>',
    shade('M44 56C48 56 52 58 54 64 48 65 44 62 44 56z', 0.35),
    spot(34, 50, 2.8, 0.6),
  ],
  chain: [line(link(22, 40), 6), line(link(48, 40), 6)],
  ticker: [
    '<rect x="20" y="36" width="60" height="28" rx="6" fill="none" stroke="accent" stroke-width="4"/>',
    line('M28 56 36 48 42 53 52 41 60 47 70 38', 4),
  ],
  bag: [
    fill('M42 28H58L54 36H46z'),
    fill('M46 38H54C66 44 72 56 70 66 69 73 64 76 50 76 36 76 31 73 30 66 28 56 34 44 46 38z'),
    letter('$', 68, 20, 'fill="#000" opacity=".35"'),
  ],
  ring: [
    ring(50, 56, 17.5, 7),
    shade('M38 35 50 46 62 35 64 41 50 50 36 41z', 0.4),
    fill('M41 24H59L65 33 50 46 35 33z'),
    shade('M59 24 65 33H35L50 46 57 33z', 0.16),
    '<path d="M35 33H65M41 24 45 33 50 46 55 33 59 24" fill="none" stroke="#000" stroke-width="1.5" stroke-linejoin="round" opacity=".3"/>',
    '<path d="M41 24H59L56 28H43z" fill="#fff" opacity=".5"/>',
  ],
};

function fill(outline: string) {
  return `<path d="${outline}" fill="accent"/>`;
}

function line(course: string, width: number) {
  return `<path d="${course}" fill="none" stroke="accent" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
}

function disc(x: number, y: number, radius: number) {
  return `<circle cx="${x}" cy="${y}" r="${radius}" fill="accent"/>`;
}

function ring(x: number, y: number, radius: number, width: number) {
  return `<circle cx="${x}" cy="${y}" r="${radius}" fill="none" stroke="accent" stroke-width="${width}"/>`;
}

function box(x: number, y: number, width: number, height: number, corner: number) {
  return `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${corner}" fill="accent"/>`;
}

function link(x: number, y: number) {
  return `M${x + 10} ${y}h10a10 10 0 0 1 0 20h-10a10 10 0 0 1 0-20z`;
}

function letter(sign: string, baseline: number, size: number, paint = 'fill="accent"') {
  return `<text x="50" y="${baseline}" text-anchor="middle" font-family="Unbounded,Arial Black,sans-serif" font-weight="800" font-size="${size}" ${paint}>${sign}</text>`;
}

function shade(outline: string, opacity: number) {
  return `<path d="${outline}" fill="#000" opacity="${opacity}"/>`;
}

function spot(x: number, y: number, radius: number, opacity: number) {
  return `<circle cx="${x}" cy="${y}" r="${radius}" fill="#000" opacity="${opacity}"/>`;
}

function shine(course: string, width: number) {
  return `<path d="${course}" fill="none" stroke="#fff" stroke-width="${width}" stroke-linecap="round" opacity=".55"/>`;
}
