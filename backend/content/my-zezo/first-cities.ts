/** Small cities of AI players, for players to visit and to beat. */
import type { MyZezoCell } from '../../../records/worlds/my-zezo/city.ts';

const signs: Record<string, string> = {
  '#': 'road',
  c: 'ck_cottage',
  f: 'ck_family',
  t: 'ck_townhouse',
  m: 'mansion',
  a: 'flats_low',
  s: 'ck_shop',
  b: 'bakery',
  r: 'restaurant',
  o: 'ck_offmid',
  T: 'ck_tower',
  G: 'ck_glass',
  S: 'school',
  H: 'hospital',
  P: 'police',
  F: 'firestation',
  w: 'in_wind',
  x: 'in_warehouse',
  '*': 'tree',
  '^': 't_pine',
  '%': 'flowers',
  O: 'fountain',
  p: 'park',
  '-': 'd_hedge',
  _: 'd_bench',
};

/** Parses a plan that starts at the corner of the grid. The land is 24 tiles wide. */
function city(plan: string) {
  const rows = plan.trim().split('\n');
  return rows.flatMap((row, y) =>
    [...row.trim()].flatMap((sign, x): MyZezoCell[] => {
      const code = signs[sign];
      return code ? [[x + 4, y + 4, code, 0]] : [];
    }),
  );
}

export const firstCities = [
  city(`
    ^^c*cf*fc^^^.
    ^##########^.
    *#c*fSf*cb#c^
    %#f%OO%tts#f*
    c##########c%
    *#t*Ps*fHr#f*
    ^#c%f*c*fo#c^
    ^##########^.
    .^f*c*s*cf^^.`),
  city(`
    ..*a*aa*a*..
    .##########.
    *#TGo*ooTG#*
    a#oppppppo#a
    *#*pOppOp*#*
    a#oppppppo#a
    *#TSoHoPFT#*
    .##########.
    ..*a*aa*a*..
    .....##.....
    ....x##w....
    ....x##w....`),
  city(`
    ^^^^^^^^^^^^^
    ^m%*m*%m%*m%^
    ^###########^
    ^f*c#-_-#f*c^
    ^*%f#-O-#c%*^
    ^b*s#-_-#s*r^
    ^###########^
    ^c*f*S*H*f*c^
    ^^^^^^^^^^^^^`),
  city(`
    c*c*c*c*c*c*
    ############
    f%f%f%s%b%f%
    ...#....#...
    ..t#t%%t#t..
    ..t#P%%F#t..
    ...#....#...
    ############
    r*s*o*o*s*r*`),
];
