/** Players let friends build on their empty plots. */
import { isGround } from '../../../records/buildings.ts';
import { type BuildPartners, MAX_BUILD_PARTNERS } from '../../../records/players/build-partners.ts';
import { LAND } from '../../../records/plots.ts';
import { playerOf } from '../../city/coins/debts.ts';
import { recordPrivateDeal } from '../../city/coins/favours.ts';
import { markEarlyShops } from '../../city/coins/starter-boost.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { empireOf } from '../../city/empire.ts';
import { addBuildingNews } from '../../city/hall/news.ts';
import { takesShopPlot } from '../../city/land/first-shop.ts';
import { contactNamed, playerNamed } from '../../city/players/contacts.ts';
import { inform } from '../../city/players/notices.ts';
import { needPlace, newBuilding, type Plot, placeBuilding } from '../../city/plots/buildings.ts';
import { constructionFor } from '../../city/plots/construction.ts';
import { withdrawNotices } from '../../city/withdraw-notices.ts';
import { bool, type Call, int, need, type Player, proc, type Reading, reads, text } from '../../define.ts';
import { itemForSale } from '../building/ordering.ts';

/** The size of the largest neighbourhood, in plots. */
const NEIGHBOURHOOD_SIZE = 15;

async function partnersOf(call: Reading, { id }: Player): Promise<BuildPartners> {
  const pairs = await call.all<{ handle: string; mine: boolean }>`
    select handle, player = ${id} as mine from build_partners
      join players on players.id = case when player = ${id} then partner else player end
    where ${id} in (player, partner) order by since, handle`;
  const handles = (mine: boolean) => pairs.filter((pair) => pair.mine === mine).map(({ handle }) => handle);
  const near = await call.all<{ handle: string }>`select distinct handle
    from plots own join plots theirs on theirs.x < ${LAND}
        and theirs.x between own.x - ${NEIGHBOURHOOD_SIZE} and own.x + ${NEIGHBOURHOOD_SIZE} and theirs.y between own.y - ${NEIGHBOURHOOD_SIZE} and own.y + ${NEIGHBOURHOOD_SIZE}
      join players on players.id = theirs.owner
    where own.owner = ${id} and own.x < ${LAND} and account is not null and players.id <> ${id} order by handle`;
  return { partners: handles(true), of: handles(false), near: near.map(({ handle }) => handle) };
}

export const empire_partner_list = reads({}, async (call) => partnersOf(call, await call.me()));

export const empire_partner_set = proc({ p_handle: text, p_on: bool }, async (call, { p_handle, p_on }) => {
  const me = await call.me();
  if (!p_on) {
    const { id } = await playerNamed(call, p_handle);
    await call.all`delete from build_partners where player = ${me.id} and partner = ${id}`;
    await withdrawNotices(call, aboutLand(me), id);
    return true;
  }
  const other = await contactNamed(call, me, p_handle);
  need(!other.isNeighbour, 'neighbour_partner');
  const others = (await partnersOf(call, me)).partners.filter((handle) => handle !== other.handle);
  need(others.length < MAX_BUILD_PARTNERS, 'max_partners');
  const isNew = await call.one`insert into build_partners values (${me.id}, ${other.id}, ${call.now})
    on conflict do nothing returning player`;
  if (isNew) await notifyPartner(call, me, other);
  return true;
});

function aboutLand({ id }: Pick<Player, 'id'>) {
  return `land of ${id}`;
}

/** Notifies a partner only once, even if the permission is withdrawn and given again. */
async function notifyPartner(call: Call, { id, handle }: Player, partner: Player) {
  const about = aboutLand({ id });
  if (await call.one`select from notices where player = ${partner.id} and about = ${about} limit 1`) return;
  const text = `👷 ${handle} lets you build on their empty plots`;
  await inform(call, [partner.id], { about, text, screen: 'hood:partners', world: 0, sender: id });
}

export const empire_build_for = proc(
  { p_x: int, p_y: int, p_item: text },
  async (call, { p_x: x, p_y: y, p_item }) => {
    const me = await call.me();
    const item = itemForSale(p_item);
    const plot = await call.one<Plot>`select plots.* from plots join build_partners on player = owner
      where x = ${x} and y = ${y} and partner = ${me.id}`;
    need(plot && x < LAND, 'not_partner');
    need(plot.item === null, 'tile_built');
    need(plot.listing === null && !plot.deed, 'friend_plot_sold');
    need(item.size === 1, 'need_parcel');
    need(!item.hold_min, 'holder_only');
    const owner = await playerOf(call, plot.owner);
    need(me.balance >= 0, 'in_debt');
    need((await empireOf(call, me)).level >= item.lvl, 'level_low');
    need((await empireOf(call, owner)).level >= item.lvl, 'friend_level');
    const site = [{ x, y }];
    await needPlace(call, item, site);
    need(!(await takesShopPlot(call, owner, item, site)), 'friend_shop_plot');

    await recordPrivateDeal(call, { player: me, gain: -item.cost }, { player: owner, gain: item.cost });
    await markEarlyShops(call, owner.id);
    await placeBuilding(call, site, {
      ...newBuilding(item, call.now),
      ...constructionFor('build', item.cost, call.now),
    });
    if (item.cost) await call.pay(me.id, -item.cost, 'built for a friend');
    await recordAction(call, me, 'build');
    await addBuildingNews(call, owner, item, plot);
    if (!isGround(item.code)) await notifyOwner(call, me, owner, item.name, plot);
    return true;
  },
);

/** Replaces the notice about the last building, so that an owner who was away only gets one. */
async function notifyOwner(call: Call, me: Player, { id }: Player, building: string, { x, y }: Plot) {
  const about = `built by ${me.id}`;
  await withdrawNotices(call, about, id);
  const text = `🏗️ ${me.handle} built on your land: ${building}`;
  await inform(call, [id], { about, text, screen: `plot:${x},${y}`, world: 0 });
}
