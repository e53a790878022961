/*! Line icons by Lucide (lucide.dev): © Lucide Icons and Contributors, ISC licence; in part © Cole Bemis, MIT licence. */
import * as line from 'lucide-static';
import type { LATER_ICONS } from './later-icons.ts';

const honey =
  '<path d="M7.2 2 12 4.75v5.5L7.2 13 2.4 10.25v-5.5zM16.8 2l4.8 2.75v5.5L16.8 13 12 10.25v-5.5zM7.2 13 12 10.25 16.8 13v5.5L12 21.25 7.2 18.5z"/>';
const acorn = '<path d="M3 10c0-4 4-6 9-6s9 2 9 6zM5 10c0 6 4 9 7 12 3-3 7-6 7-12M12 4c0-1 .5-2 1.5-2"/>';
const hen =
  '<path d="M5 8a3 3 0 0 1 6 0c0 5 5 5 10 0 0 7-2 11-8 11S5 15 5 8z"/><path d="M5 8l-3 1.5 3 1.5M6.5 5C5.5 2 7.5 1.5 8 3c.5-1.5 2.5-1 1.5 2M11 19v3M15 19v3"/>';
const bee =
  '<path d="M4 15a8 5 0 0 1 16 0 8 5 0 0 1-16 0z"/><path d="M10 10.5v9M15 10.8v8.4"/><path d="M12 10C6 8 7 2 10.5 3c2 .5 2 4 1.5 7 1-4 4-6.5 6-5 2 2-1 5-6 5"/><path d="M20 15h2"/>';
const fries = '<path d="M5 11h14l-2 11H7z"/><path d="M7 11V5h3v6M10 11V2h4v9M14 11V5h3v6"/>';
const hotdog =
  '<path d="M3 13h18c0 4-2.5 7-6 7H9c-3.5 0-6-3-6-7z"/><path d="M3.5 13C.5 12 .5 7 4 6.5q8-1.5 16 0c3.5.5 3.5 5.5.5 6.5"/><path d="M6 9.8q2-2 4 0t4 0 4 0"/>';
const taco =
  '<path d="M2 19a10 10 0 0 1 20 0z"/><path d="M5 12c-1-3 1-5 3-4 1-3 4-3 5-1 2-2 5-1 5 1 2 0 3 2 2 4"/><path d="M8 15h.01M12 13h.01M15 16h.01"/>';
const tophat =
  '<path d="M2 19c5 2 15 2 20 0M6 19.5 5 4c4-1.5 10-1.5 14 0l-1 15.5"/><path d="M5.8 14.5c4 1.2 8.4 1.2 12.4 0"/>';
const teddy =
  '<circle cx="12" cy="13" r="8"/><path d="M5 8.8a3 3 0 1 1 4-3.3M19 8.8a3 3 0 1 0-4-3.3"/><path d="M9 11.5h.01M15 11.5h.01"/><path d="M10 16a2 1.5 0 1 1 4 0 2 1.5 0 0 1-4 0z"/>';
const circus =
  '<path d="M12 5V2l3 1.3L12 5 2 12h20z"/><path d="M4 12l1 10h14l1-10M9 22c2-2 3-5 3-8 0 3 1 6 3 8"/>';
const saturn =
  '<circle cx="12" cy="12" r="6"/><path d="M6.5 14.5C3 17.5 1.5 20 2.5 21.3c1.5 1.7 7.5-2 12.5-6.5s8-10.5 6.5-12C20.3 1.7 17.5 3.5 14.5 6.5"/>';
const frisbee =
  '<ellipse cx="12" cy="8.5" rx="10" ry="4.5"/><path d="M2 8.5v2c0 6 20 6 20 0v-2M4 20l5-1M13 21l4-1"/>';
const wood =
  '<ellipse cx="6" cy="12" rx="4" ry="6"/><path d="M6 6h12c2.2 0 4 2.7 4 6s-1.8 6-4 6H6M6 12h.01M13 10h4M12 14h5"/>';
const floor = '<path d="M12 4 23 12 12 20 1 12z"/><path d="M6.5 8l11 8M17.5 8l-11 8"/>';
const skier =
  '<circle cx="15" cy="4" r="1.8"/><path d="M3 17l16 5c1.5.4 2.5 0 3-1"/><path d="M7 8l5-1 4 3-4 3 3 4-1 3"/><path d="M16 10l4 1"/>';
const dress = '<path d="M8 2v4l1 5-5 10h16l-5-10 1-5V2"/><path d="M8 5c2 3 6 3 8 0M9 11h6"/>';
const bread =
  '<path d="M4 20c-3-3-2-6 1-9l6-6c3-3 6-4 9-1s2 6-1 9l-6 6c-3 3-6 4-9 1z"/><path d="M8 10l3 3M12 6.5l3 3M5 14l2.5 2.5"/>';

/** Drawings of icons that no first screen shows. */
export const drawings: Record<keyof typeof LATER_ICONS, string> = {
  egg: line.Egg,
  honey,
  milk: line.Milk,
  acorn,
  croissant: line.Croissant,
  cookie: line.Cookie,
  cake: line.Cake,
  hen,
  bee,
  squirrel: line.Squirrel,
  popcorn: line.Popcorn,
  lollipop: line.Lollipop,
  candy: line.Candy,
  fries,
  hotdog,
  donut: line.Donut,
  slice: line.CakeSlice,
  taco,
  pizza: line.Pizza,
  burger: line.Hamburger,
  icecream: line.IceCreamCone,
  lemon: line.Citrus,
  soda: line.CupSoda,
  toilet: line.Toilet,
  info: line.Info,
  firstaid: line.BriefcaseMedical,
  banknote: line.Banknote,
  balloon: line.Balloon,
  tophat,
  teddy,
  camera: line.Camera,
  pinwheel: line.LoaderPinwheel,
  train: line.TrainFront,
  circus,
  saturn,
  ghost: line.Ghost,
  frisbee,
  grid: line.Grid3x3,
  wood,
  barrier: line.Construction,
  stone: line.Stone,
  stairs: line.StairsArrowUpRight,
  bed: line.Bed,
  vase: line.Amphora,
  ham: line.Ham,
  door: line.DoorOpen,
  floor,
  scissors: line.Scissors,
  gymnast: line.PersonArmsSpread,
  window: line.Grid2x2,
  pane: line.MirrorRectangular,
  parking: line.SquareParking,
  circle: line.Circle,
  cube: line.Box,
  truck: line.Truck,
  thumb: line.ThumbsUp,
  school: line.School,
  skier,
  repeat: line.Repeat,
  cards: line.PlayingCards,
  compasses: line.DraftingCompass,
  ruler: line.Ruler,
  film: line.Film,
  shirt: line.Shirt,
  dress,
  signpost: line.Signpost,
  folder: line.Folder,
  card: line.IdCard,
  cocktail: line.Martini,
  dumbbell: line.Dumbbell,
  clapper: line.Clapperboard,
  hotel: line.Hotel,
  sunset: line.Sunset,
  brush: line.Brush,
  mirror: line.CaretsToAxisDashedVertical,
  minus: line.Minus,
  download: line.Download,
  tv: line.Tv,
  piano: line.Piano,
  bath: line.Bath,
  books: line.LibraryBig,
  tractor: line.Tractor,
  flower: line.Flower2,
  bread,
  soup: line.Soup,
  carrot: line.Carrot,
  apple: line.Apple,
  network: line.Network,
  pause: line.Pause,
  stop: line.Square,
  bricks: line.BrickWall,
  palette: line.Palette,
  undo: line.Undo2,
  redo: line.Redo2,
  bucket: line.PaintBucket,
  oblong: line.RectangleHorizontal,
  turnback: line.RotateCcw,
  siren: line.Siren,
  extinguisher: line.FireExtinguisher,
  hospital: line.Hospital,
  graduation: line.GraduationCap,
  metro: line.TrainFrontTunnel,
};
