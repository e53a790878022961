/** Each letter in a plan is a plot. */
export interface District {
  /** The back corners of its blocks, in plots. */
  corners: [x: number, y: number][];
  /** Side by side, seen from above with the back corner first. Each block uses another one. */
  plans: string;
  /** A code that is listed twice is twice as likely. Everywhere, `T` is a tower and `r` a lane. */
  letters: Record<string, string>;
  /** About how many plots each owner has here. */
  estate: number;
  /** Investors own land in several places. Others live in one. */
  investors?: boolean;
  /** The railway takes two rows of each block, so plans can't be mirrored. */
  railway?: boolean;
}

const SQUARE = 'fountain d_sculpture d_gazebo fountain';
const corners = (...blocks: number[]): [number, number][] =>
  blocks.map((block) => [(block % 9) * 8, Math.floor(block / 9) * 8]);

/** Tall at the back and low in front, so that no tower hides Wall Street. */
const downtown: District = {
  corners: corners(40),
  plans: `
    TTTT...
    TgGG...
    .Cwg...
    TGw.w.T
    Tg.wCGS
    TG.Gw..
    T.SSw.S`,
  letters: {
    S: 'casino restaurant coffee cinema hotel',
    G: 'd_planter t_round',
    g: 'flowers d_bench',
    w: 'path',
    C: 'd_sculpture',
  },
  estate: 6,
  investors: true,
};

/** Towers get lower with each street away from Wall Street. */
const financial: District = {
  corners: corners(31, 32, 39, 41, 48, 49, 50),
  plans: `
    TTTrTOT  TOTTTrT  TTPTOTT
    TgOrOg.  TG.gOrO  TSgOGOT
    OG.rrrr  Og.GTrS  rrrrrr.
    TG.CGSO  TwwGgrr  O.G.SwS
    .gGwGgS  .GwC..S  TgG..wg
    T.GwG.S  OgwG.Gg  ..GgCwG
    TO.wSSC  SO.S.SK  SOT..wC`,
  letters: {
    O: 'office ck_offsmall bank flats_mid penthouse ck_offmid',
    K: 'cinema casino hotel',
    S: 'coffee restaurant gym bakery bank cinema',
    P: 'metro police park',
    G: 't_round tree d_planter t_round',
    g: 'flowers d_bench t_bush d_hedge',
    w: 'path',
    C: SQUARE,
  },
  estate: 7,
  investors: true,
};

const marketStreet: District = {
  corners: corners(22, 23, 24),
  plans: `
    KSFrSFK  FSSrSSK  KSFPS.S
    FgSrSgS  SgFrFgS  SG..GgF
    S.....P  SG.r..F  rrrrr.S
    S.....S  .g.C.gF  S.S.FgS
    FG....S  rrrrGgS  SG..G..
    SgSrSG.  SGSF..S  FgG.g.F
    KSSrS.K  KSFSSPS  SFS.SSK`,
  letters: {
    K: 'cinema supermarket bank gasstation restaurant',
    S: 'bakery coffee ck_shop restaurant pawn gym ck_shop lemonade supermarket',
    F: 'flats_low rowhouses ck_townhouse flats_mid',
    P: 'park metro police',
    G: 'tree t_round d_planter',
    g: 'd_foodcart flowers lamp d_bench d_hedge',
    w: 'path',
    C: SQUARE,
  },
  estate: 7,
};

/** One large block without streets. */
const bazaar: District = {
  corners: [[16, 16]],
  plans: `
    KSFSSHSrSSFSHSK
    SgGH.gSrSG.HgGF
    FG.rrrrrrrrr.GS
    S.HrSHgGFSHrSgS
    HgSrG.GgG.SrHG.
    S.HrgGgCgGHrS.S
    FGSrSGwwwGSrFGS
    rrrrgw.C.wgrrrP
    SHSrHg.G.gSrTGT
    H.HrSG.Gg.HrOgT
    S..rHS..HSOrTGO
    CgSrrrrrrrrrO.T
    S..HS.rSO.TG.GT
    HgG.G.rOgG.gG.T
    KH.CHSrSTO.TOTT`,
  letters: {
    ...marketStreet.letters,
    H: 'ck_townhouse rowhouses flats_low ck_modern',
    O: 'office ck_offsmall bank flats_mid',
  },
  estate: 9,
};

const greenQuarter: District = {
  corners: corners(33, 42, 51, 60),
  plans: `
    H.GGg.F  PG.gHgH  F.gGG.H
    .gGgG..  Gg.G.GG  HG.gGg.
    GGg.GGg  .GgGg..  .gG..Gg
    gG.C.Gg  g.G.GgP  GgC..gP
    GgG.GGG  H.gGG.g  gG.gG..
    ..gGgg.  gGG.g.G  P.GGgGH
    F.GPG.S  S.GH.gF  .HgG.SF`,
  letters: {
    H: 'ck_modern ck_twostory villa ck_family',
    F: 'flats_low flats_mid',
    S: 'coffee restaurant gym',
    P: 'park hospital school park',
    G: 't_round tree t_round t_pine',
    g: 'flowers t_bush d_bench d_hedge d_playground',
    C: 'd_gazebo fountain',
  },
  estate: 8,
};

const artsQuarter: District = {
  corners: corners(38, 47),
  plans: `
    SHSrSCH  HSC.SHS
    HgHrHgS  S.gGg.C
    SG.rS.H  .gG.GgH
    C.g.gG.  rrH..GS
    HgCG.gS  HS.gCg.
    S.gG.gH  CGg.gGS
    SH.SCSS  SHS.HSH`,
  letters: {
    S: 'coffee cinema ck_shop restaurant bakery pawn',
    H: 'ck_modern ck_townhouse ck_modern flats_low',
    G: 't_round t_palm tree',
    g: 'flowers d_planter lamp d_bench',
    C: 'd_sculpture fountain d_sculpture d_playground',
  },
  estate: 7,
};

const oldTown: District = {
  corners: corners(58, 59),
  plans: `
    HHSrHSH  HHHrHHS
    HgHrHgH  SGHrHgH
    SG.rSG.  H.HrSGH
    HG.C..S  HG...gS
    rrrrGgH  S.gCg.H
    SHHH.GS  HGg.GgH
    HHS.HSS  SHHPH.S`,
  letters: {
    H: 'rowhouses ck_townhouse rowhouses house ck_family flats_low',
    S: 'bakery coffee restaurant ck_shop pawn',
    P: 'school firestation',
    G: 'tree t_round d_hedge',
    g: 'flowers d_bench t_bush lamp',
    C: 'fountain statue',
  },
  estate: 8,
};

/** Houses by the river, and the first factories behind a belt of trees. */
const workshops: District = {
  corners: [[16, 48]],
  plans: `
    SHSSrHHSHSrSHSH
    HgG.rGgHGgr.gGH
    SG.HrHSgGHrHg.S
    H.gSrSG.CgrSG.H
    HGgHrHg.GgrH.gS
    S..grrrrrrrg.GH
    HgGgHGg.gHGgGgH
    gGG.gGGgGG.GgG.
    IGg.IIgrgII.GgI
    I.gIG.IrI.gIg.I
    IgI..I.rI.I..gI
    rrrrrrrrrrrr...
    I.I..IgI.gI.IgI
    .gGI..I.I..I.g.
    II.IgII.I.II.gI`,
  letters: {
    ...oldTown.letters,
    I: 'in_warehouse factory in_containers in_watertower in_solar',
    G: 't_round t_pine tree',
  },
  estate: 9,
};

const SUBURB = {
  H: 'house ck_cottage ck_family ck_twostory house villa ck_twostory ck_modern',
  S: 'bakery ck_shop coffee',
  P: 'school park firestation',
  G: 'tree t_round t_pine t_round',
  g: 'flowers t_bush d_hedge pool',
  d: 'driveway',
  C: 'd_playground d_gazebo',
};

const crescent: District = {
  corners: [[16, 0]],
  plans: `
    ..G..GG.g..g.G.
    HG.HgHGHgH.HG.H
    HdrrrrrrrrrrrGH
    GgrHGH.GHdHGrgH
    H.rG.gG..G.HrG.
    HgrH..GCG..GrHd
    GHr.G..Gg.gHrGH
    HgrHG..P.gG.r.H
    .GrrrrrrrrrrrGH
    HgHGrHgHdrHgHG.
    HG..r.G.GrG..Hd
    GgHgrHG.HrHGg.H
    H.GHrGH..r.HG.H
    HdG.rg.GHr..G.G
    GHHgrHGHgrHdHGS`,
  letters: SUBURB,
  estate: 8,
};

const orchard: District = {
  corners: [[32, 0]],
  plans: `
    G..g.G..gG.G..G
    ..HGH..G..HgHG.
    rrrrrHG.GHrrrrr
    HgHdrrrrrrrHgHd
    G.gGHg.HGgHG..g
    H..GG.G.GG.G.GH
    Hg.GG.GCG.GG..H
    G..GG.G.GG.GG.G
    HG..g..g....g.H
    H.HGHg.rrrHgHGH
    rrrrrrrrPrrrrrr
    HdHgHG.HgHGHdHg
    gG..gHG..gG.gG.
    .gH..G.Hg..H..G
    HGHdHGSH.HSGHgH`,
  letters: { ...SUBURB, G: 'tree tree t_round t_bush' },
  estate: 8,
};

const suburbs: District = {
  corners: corners(6, 15),
  plans: `
    HG.gGHd  GHgG.GH
    gGgG.gH  HG.gG.g
    H.G..GG  gGHGrHd
    gHH.HHg  HG..rgG
    rrrrrrH  d.GHrHH
    HgHdHGg  HgG.rG.
    GHG.HgS  SHHgrHG`,
  letters: SUBURB,
  estate: 8,
};

const hillRoad: District = {
  corners: [
    [0, 16],
    [0, 32],
  ],
  plans: `
    .....G....G....  .M.G.M....GM..M
    ..M....MG...Mrr  G..g......g....
    ...G.rrrrrrrrrG  ...........MrrM
    ....MrG..M...M.  ..MG...M..grrG.
    ...grrM........  ..rrrrrrrrrr.M.
    ..Mrrg.........  .MrG.gM..MG....
    ...rM..........  ..rr...........
    .MGrrrrrM....MG  ...rrM....M....
    .....MGrrrM....  ..M.rrrrrrrrrrr
    ........grrrrrr  ....gM..gM..G.M
    ........M..M.M.  ...............
    ...............  ..........G....
    ......M........  .M..G.....MG..M
    ..M..gG....M...  .g...M..g......
    .Gg.MG.M..G..MG  MG.M.g..M..MG.M`,
  letters: {
    M: 'mansion villa ck_modern palace ck_bighouse mansion',
    G: 't_pine pool',
    g: 't_bush fountain d_hedge',
  },
  estate: 5,
  investors: true,
};

const hillside: District = {
  corners: corners(0, 1, 9, 54, 55),
  plans: `
    .....G.  G....gM
    G....g.  ......G
    ......M  .......
    .......  .g.....
    g....GM  ......M
    .......  G.....g
    MG.g.M.  .MG...M`,
  letters: { ...hillRoad.letters, M: 'villa ck_modern ck_cottage ck_bighouse cabin' },
  estate: 5,
};

const harbour: District = {
  corners: corners(7, 16, 25, 34, 43, 52, 61, 70, 79),
  plans: `
    FSG.HpN  HF.rS.N  H.GSp.N
    HgGg.gN  FgHrNgN  gG.gGpN
    rrrrrrr  S.Grrrr  S.GgpG.
    SF.C.Np  HG..NgN  F.g.GpN
    H.gG.gN  .gGGgpp  .GgG.gp
    .GgGgpN  FGg.gGN  H.gGgpN
    SHF.SpN  SH.SF.N  .FSGH.N`,
  letters: {
    N: 'hotel marina restaurant hotel coffee marina cinema',
    F: 'flats_mid flats_low',
    H: 'villa ck_modern ck_townhouse',
    S: 'restaurant coffee ck_shop',
    p: 't_palm palm',
    G: 't_palm t_round',
    g: 'd_planter pool t_bush',
    C: 'fountain d_gazebo',
  },
  estate: 7,
  investors: true,
};

const southSide: District = {
  corners: corners(68, 69, 76, 77, 78),
  plans: `
    FHKrHF.  S--F.HK  H.FHS.K
    HgHrHgH  H-BGg..  .G.g.GH
    .G.rS.S  F.g.G..  S.Hrrrr
    HG.C..F  Hg...GP  .g.gSHP
    .g.gG..  .GgC.gH  .G..g.H
    SG..gGH  .G.gG.S  .gG..GF
    F.H.SHP  SHF.H.F  KHS.HF.`,
  letters: {
    F: 'flats_low rowhouses flats_low',
    H: 'cabin house ck_cottage tent house ck_family',
    K: 'gasstation carshop supermarket',
    S: 'ck_shop lemonade pawn gym bakery',
    P: 'park hospital police',
    B: 'taxico mall',
    G: 'tree t_round',
    g: 'flowers d_playground t_bush d_bench d_hedge',
    C: 'd_playground',
  },
  estate: 7,
};

/** Polluting factories stand where no one lives. */
const industry: District = {
  corners: corners(81, 82, 83, 84, 85, 86, 87, 88),
  plans: `
    .......  .......  .......  .......
    .......  .......  .......  .......
    I--I.--  EErI.--  EEEE..I  I.I..rI
    I-BI.-B  E.r.I-B  rrrrrrr  ..GIIrI
    rrrrrrr  EGrI..I  EE.EE.I  ...--r.
    I.I.I.I  I.rI..I  ..G...I  I..-BrI
    II..I.I  I.rI.II  II.I..I  II.I.rI`,
  letters: {
    I: 'in_warehouse factory in_containers in_steel in_chem in_containers in_watertower',
    E: 'in_solar in_solar in_wind',
    B: 'parcelhub parcelhub powerplant',
    G: 't_pine tree',
  },
  estate: 7,
  investors: true,
  railway: true,
};

/** Yards on the other side of the railway. */
const goodsYards: District = {
  ...industry,
  corners: corners(74, 75),
  plans: `
    II.I.II  I.II.rI
    I.GII.I  I.G.Ir.
    rrrrrrr  I..--rI
    I--I.II  I..-BrI
    I-BI..I  I.G..rI
    .......  .......
    .......  .......`,
};

export const districts: District[] = [
  downtown,
  financial,
  marketStreet,
  bazaar,
  greenQuarter,
  artsQuarter,
  oldTown,
  workshops,
  crescent,
  orchard,
  suburbs,
  hillRoad,
  hillside,
  harbour,
  southSide,
  industry,
  goodsYards,
];
