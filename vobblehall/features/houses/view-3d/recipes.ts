import type { Model } from '../../../../art/kit/model.ts';
import armchair from '../../../../art/models/furniture/fk-armchair.ts';
import bathtub from '../../../../art/models/furniture/fk-bathtub.ts';
import bed from '../../../../art/models/furniture/fk-bed.ts';
import bookshelf from '../../../../art/models/furniture/fk-bookshelf.ts';
import chair from '../../../../art/models/furniture/fk-chair.ts';
import desk from '../../../../art/models/furniture/fk-desk.ts';
import dining from '../../../../art/models/furniture/fk-dining.ts';
import dresser from '../../../../art/models/furniture/fk-dresser.ts';
import fireplace from '../../../../art/models/furniture/fk-fireplace.ts';
import island from '../../../../art/models/furniture/fk-island.ts';
import lampIn from '../../../../art/models/furniture/fk-lamp-in.ts';
import nightstand from '../../../../art/models/furniture/fk-nightstand.ts';
import plant from '../../../../art/models/furniture/fk-plant.ts';
import pouf from '../../../../art/models/furniture/fk-pouf.ts';
import sofa from '../../../../art/models/furniture/fk-sofa.ts';
import wardrobe from '../../../../art/models/furniture/fk-wardrobe.ts';
import aquarium from '../../../../art/models/furniture/fu-aquarium.ts';
import bar from '../../../../art/models/furniture/fu-bar.ts';
import fridge from '../../../../art/models/furniture/fu-fridge.ts';
import gamingpc from '../../../../art/models/furniture/fu-gamingpc.ts';
import jacuzzi from '../../../../art/models/furniture/fu-jacuzzi.ts';
import kitchen from '../../../../art/models/furniture/fu-kitchen.ts';
import piano from '../../../../art/models/furniture/fu-piano.ts';
import rug from '../../../../art/models/furniture/fu-rug.ts';
import tv from '../../../../art/models/furniture/fu-tv.ts';
import carHatch from '../../../../art/models/garden/fk-car-hatch.ts';
import carPickup from '../../../../art/models/garden/fk-car-pickup.ts';
import carSedan from '../../../../art/models/garden/fk-car-sedan.ts';
import carSports from '../../../../art/models/garden/fk-car-sports.ts';
import carSuper from '../../../../art/models/garden/fk-car-super.ts';
import carSuv from '../../../../art/models/garden/fk-car-suv.ts';
import dBench from '../../../../art/models/garden/fk-d-bench.ts';
import dGazebo from '../../../../art/models/garden/fk-d-gazebo.ts';
import dHedge from '../../../../art/models/garden/fk-d-hedge.ts';
import dPlanter from '../../../../art/models/garden/fk-d-planter.ts';
import dPlayground from '../../../../art/models/garden/fk-d-playground.ts';
import dSculpture from '../../../../art/models/garden/fk-d-sculpture.ts';
import flowers from '../../../../art/models/garden/fk-flowers.ts';
import fountain from '../../../../art/models/garden/fk-fountain.ts';
import gBbq from '../../../../art/models/garden/fk-g-bbq.ts';
import gFence from '../../../../art/models/garden/fk-g-fence.ts';
import gSunbed from '../../../../art/models/garden/fk-g-sunbed.ts';
import gTramp from '../../../../art/models/garden/fk-g-tramp.ts';
import lamp from '../../../../art/models/garden/fk-lamp.ts';
import pool from '../../../../art/models/garden/fk-pool.ts';
import stairs from '../../../../art/models/garden/fk-stairs.ts';
import tBush from '../../../../art/models/garden/fk-t-bush.ts';
import tPalm from '../../../../art/models/garden/fk-t-palm.ts';
import tPine from '../../../../art/models/garden/fk-t-pine.ts';
import tree from '../../../../art/models/garden/fk-tree.ts';

interface Recipe {
  /** The random seed, so that a piece has the same leaves and books as its picture on the map. */
  path: string;
  build(model: Model): void;
}

/** The models of furniture and garden pieces by code, and of parked cars by model. */
export const RECIPES = new Map<string, Recipe>(
  Object.entries({
    tree: { path: 'garden/fk-tree', build: tree },
    t_pine: { path: 'garden/fk-t-pine', build: tPine },
    t_palm: { path: 'garden/fk-t-palm', build: tPalm },
    t_bush: { path: 'garden/fk-t-bush', build: tBush },
    flowers: { path: 'garden/fk-flowers', build: flowers },
    d_hedge: { path: 'garden/fk-d-hedge', build: dHedge },
    d_planter: { path: 'garden/fk-d-planter', build: dPlanter },
    d_bench: { path: 'garden/fk-d-bench', build: dBench },
    fountain: { path: 'garden/fk-fountain', build: fountain },
    pool: { path: 'garden/fk-pool', build: pool },
    d_playground: { path: 'garden/fk-d-playground', build: dPlayground },
    d_gazebo: { path: 'garden/fk-d-gazebo', build: dGazebo },
    d_sculpture: { path: 'garden/fk-d-sculpture', build: dSculpture },
    lamp: { path: 'garden/fk-lamp', build: lamp },
    g_bbq: { path: 'garden/fk-g-bbq', build: gBbq },
    g_tramp: { path: 'garden/fk-g-tramp', build: gTramp },
    g_sunbed: { path: 'garden/fk-g-sunbed', build: gSunbed },
    g_fence: { path: 'garden/fk-g-fence', build: gFence },
    sofa: { path: 'furniture/fk-sofa', build: sofa },
    armchair: { path: 'furniture/fk-armchair', build: armchair },
    tv: { path: 'furniture/fu-tv', build: tv },
    bed: { path: 'furniture/fk-bed', build: bed },
    kitchen: { path: 'furniture/fu-kitchen', build: kitchen },
    fridge: { path: 'furniture/fu-fridge', build: fridge },
    dining: { path: 'furniture/fk-dining', build: dining },
    desk: { path: 'furniture/fk-desk', build: desk },
    bookshelf: { path: 'furniture/fk-bookshelf', build: bookshelf },
    plant: { path: 'furniture/fk-plant', build: plant },
    lamp_in: { path: 'furniture/fk-lamp-in', build: lampIn },
    rug: { path: 'furniture/fu-rug', build: rug },
    piano: { path: 'furniture/fu-piano', build: piano },
    gamingpc: { path: 'furniture/fu-gamingpc', build: gamingpc },
    jacuzzi: { path: 'furniture/fu-jacuzzi', build: jacuzzi },
    aquarium: { path: 'furniture/fu-aquarium', build: aquarium },
    bar: { path: 'furniture/fu-bar', build: bar },
    stairs: { path: 'garden/fk-stairs', build: stairs },
    wardrobe: { path: 'furniture/fk-wardrobe', build: wardrobe },
    chair: { path: 'furniture/fk-chair', build: chair },
    nightstand: { path: 'furniture/fk-nightstand', build: nightstand },
    dresser: { path: 'furniture/fk-dresser', build: dresser },
    pouf: { path: 'furniture/fk-pouf', build: pouf },
    island: { path: 'furniture/fk-island', build: island },
    bathtub: { path: 'furniture/fk-bathtub', build: bathtub },
    fireplace: { path: 'furniture/fk-fireplace', build: fireplace },
    car_sedan: { path: 'garden/fk-car-sedan', build: carSedan },
    car_suv: { path: 'garden/fk-car-suv', build: carSuv },
    car_sports: { path: 'garden/fk-car-sports', build: carSports },
    car_super: { path: 'garden/fk-car-super', build: carSuper },
    car_pickup: { path: 'garden/fk-car-pickup', build: carPickup },
    car_hatch: { path: 'garden/fk-car-hatch', build: carHatch },
  }),
);
