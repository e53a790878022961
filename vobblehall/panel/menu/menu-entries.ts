type Entry = [icon: string, title: string, subtitle: string];

/** What the city's menu can show, by key. The search lists its hits in this order; a feature adds its own at the end. */
export const CG_IT: Record<string, Entry> = {
  hot: ['🔑', 'Hot Properties · NEW', 'Buy, flip and hold the Vault key'],
  coinshop: ['🪙', 'Buy city coins', 'With $KORL, AVAX or any token'],
  vip: ['👑', 'Zera Rizo VIP', 'A gold name and more for 30 days'],
  app: ['📱', 'Get the app', 'Android app or iPhone home screen'],
  earn: ['🪙', 'Daily reward', 'Free coins, tasks and the starter route'],
  builder: ['🏗️', 'Builder Centre', 'Make, own and sell creations'],
  nftmarket: ['🖼️', 'NFT Marketplace', 'Buy and sell NFTs for $KORL'],
  launch: ['🚀', 'KORL Rampway', 'Launch your own token'],
  bourseway: ['🌐', 'Bourseway', 'Any token, 16 chains'],
  korlpage: ['💎', '$KORL & spinwell', 'The token behind the city'],
  lakes: ['🏡', 'Korl Lakes · NEW', 'Buy land with $KORL, build your dream house'],
  beach: ['⛴️', 'Water taxi', 'To Zare Vurez and the beach'],
  profile: ['👤', 'My profile', 'Your look, bio and stats'],
  social: ['💬', 'Messages', 'Chats and follow requests'],
  stocks: ['📈', 'Trade stocks', 'Real prices, paid in coins'],
  bank: ['🏦', 'Zezo Bank', 'Loans and mortgages'],
  realty: ['🔑', 'Korl Realty', 'Sell property for $KORL'],
  nasdaq: ['📊', 'Nasdaq Tower', 'Stocks, ETFs and crypto'],
  korl: ['💎', '$KORL market', 'Limited buildings for $KORL'],
  nft: ['🎨', 'NFT Studio', 'Create, mint and trade NFTs'],
  offers: ['📨', 'Offers', 'Bids on what players own'],
  water: ['🏄', 'Beach rentals', 'Jet skis and kayaks'],
  shares: ['📈', 'Zezo companies', 'Own shares, earn dividends'],
  missions: ['🎯', 'Daily missions', '3 new every day'],
  game: ['🏟️', 'The Big Game', 'Bulls vs Bears this week'],
  nyse: ['🔔', 'Opening bell', 'Ring it daily for free coins'],
  look: ['🧍', 'My look', 'Edit your character'],
  ach: ['🏅', 'Achievements', 'Unlock rewards'],
  shop: ['🔥', 'AVAX Shop', 'Burn $KORL for coins or gems'],
  holder: ['🐋', 'Holder perks', 'Link your wallet, lock for a boost'],
  style: ['✨', 'Style shop', 'Skins, hats and car paint'],
  market: ['🏷️', 'Property market', 'Buy and sell plots with buildings'],
  hall: ['🏛️', 'Zezo Hall', 'Mayor, news, city of the week'],
  invite: ['🎁', 'Invite friends', 'You both get coins'],
  food: ['🍽️', 'Pantry & kitchen', 'Eat, cook, sell food'],
  fish: ['🎣', 'Go fishing', 'Catch fish to eat or sell'],
  hall2: ['🏪', 'Market Hall', 'Food counter + player shops'],
  village: ['🏡', 'The Village', 'Homes with big gardens'],
  gear: ['🎒', '$KORL gear', 'Rods, boat, seeds'],
  pets: ['🐾', 'Pets', 'Adopt a walking buddy'],
  arcade: ['🎰', 'Divo Arcade', 'Free daily wheel + slots'],
  race: ['🏎️', 'Street races', 'Race your car'],
  golf: ['⛳', 'Mini golf', 'One round a day'],
  jobs: ['💼', 'Jobs', 'Work shifts or hire'],
  beauty: ['🌸', 'Prettiest areas', 'Weekly beauty prizes'],
  park: ['🎢', 'My theme park · NEW', 'Build rides and a rollercoaster, visit other parks'],
  partners: ['🤝', 'Partners', 'Run a business together'],
  supply: ['📦', 'Supply deals', 'Restaurants buy your food'],
  deeds: ['📜', 'Deeds', 'Limited buildings, onchain'],
  tcgo: ['🏦', 'Trade Center', 'Buy $KORL, mint and trade'],
  cars: ['🚗', 'My cars', 'Buy, drive and show off cars'],
  build: ['🏗️', 'Build', 'Homes, shops, towers and decor'],
  advisor: ['🧠', 'Zezo advisor', 'What your shops need for more rent'],
  korlshop: ['💎', 'Spend $KORL', 'Premium items for $KORL'],
  contest: ['🏆', 'Build contest', 'Weekly prize for the best build'],
  auction: ['🔨', 'Auction House', 'Bid for what players sell'],
  storage: ['📦', 'Storage & trades · NEW', 'Your items, trades with players and the Vault Shop'],
  mkt: ['🛍️', 'Marketplace · NEW', 'Everything players sell, in one place'],
  store: ['🛍️', 'Shop', 'Boosts, style, fireworks: $KORL, AVAX or any token'],
  soc: ['💬', 'Social', 'Live chat, who is online, friends'],
  clan: ['🛡️', 'Clan', 'Your clan district and HQ'],
  hotel: ['🏨', 'KORL Hotel · NEW', 'Walk in, meet players, talk, dance and trade'],
};

export interface MenuGroup {
  key: string;
  icon: string;
  /** Its block of the city, in `/vobblehall/pictures/`. */
  picture: string;
  title: string;
  subtitle: string;
  /** Keys of `CG_IT`; one may stand in several groups. */
  entries: string[];
}

/** The menu's groups in their order. An entry shows once its feature is there. */
export const CG_CAT: MenuGroup[] = [
  {
    key: 'earn',
    icon: '🪙',
    picture: 'lot-shop-day',
    title: 'Earn coins',
    subtitle: 'Free coins every day and the quickest ways to earn',
    entries: words(
      'season palace story quests hot skills goals earn nyse missions jobs game invite coinshop vip',
    ),
  },
  {
    key: 'compete',
    icon: '⚔️',
    picture: 'lot-arena-day',
    title: 'Compete',
    subtitle: 'Clan Wars, tournaments, quests and the story',
    entries: words('wars tourney quests story clash season events'),
  },
  {
    key: 'build',
    icon: '🏗️',
    picture: 'lot-house-day',
    title: 'Build & property',
    subtitle: 'Land, buildings and everything that raises rent',
    entries: words('hot palace mkt build advisor xshop market realty auction deeds contest korl'),
  },
  {
    key: 'travel',
    icon: '🗺️',
    picture: 'lot-plane-day',
    title: 'Maps & travel',
    subtitle: 'Fly to all maps',
    entries: words('hotel lakes snow neon village park beach airport cars'),
  },
  {
    key: 'money',
    icon: '🏦',
    picture: 'lot-tower-day',
    title: 'Money & business',
    subtitle: 'Bank, shares, stocks and companies',
    entries: words('bank exchange shares nasdaq stocks partners supply'),
  },
  {
    key: 'food',
    icon: '🌽',
    picture: 'lot-stall-day',
    title: 'Food & fun',
    subtitle: 'Eat once a week, fish, race and play',
    entries: words('food fish hall2 gear pets race arcade golf water beauty'),
  },
  {
    key: 'korl',
    icon: '💎',
    picture: 'lot-spire-day',
    title: '$KORL & crypto',
    subtitle: 'Spend and earn with $KORL',
    entries: words(
      'store palace exchange storage mkt korlshop shop holder style tcgo bourseway launch korlpage nft nftmarket offers builder',
    ),
  },
  {
    key: 'me',
    icon: '👤',
    picture: 'lot-park-day',
    title: 'Me & friends',
    subtitle: 'Profile, look, chat and city news',
    entries: words(
      'hood trades hotel storage skills goals soc clan invite profile look social hall app clash events settings',
    ),
  },
];

function words(text: string) {
  return text.split(' ');
}
