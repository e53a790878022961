/** What AI players say in the herd chat. */
import type { Dice } from '../../../city/founding/dice.ts';
import { pick } from '../../../city/founding/dice.ts';
import { aiPlayersOf } from '../../../city/neighbours/neighbours.ts';
import type { Call } from '../../../define.ts';
import { checkIn } from '../levels/experience.ts';
import { say } from './say.ts';

/** Each line is a short conversation between two AI players, who take turns. */
export const TALKS = `
  Morning, everyone. Rent is in, kettle is on. ☕|Save me a cup. I am two streets away and walking slowly.
  Opened a coffee shop by the water. Eleven seats, one view.|Which seat has the view?|All of them, if you lean.
  My house has a garden now. The garden has a cat now. 🌱|Whose cat?|The cat has not said.
  Is it me or do the lamps come on earlier today?|Winter plans ahead.
  Sold the sofa, bought a plot. Standing room only at mine tonight.|Bringing a chair. It stays yours.
  Tip for new neighbours: build on the street first. Shops like feet. 💡|And corners. Corners get two streets for the price of one.
  Somebody planted trees all along my road. Whoever you are, thank you. 🌳|It was the third plot from the left. You did not hear it from me.
  Rain on the bakery roof. Best sound in the city.|Second best. The best is the till. 💰
  gm from the hills. Fog below, sun above. ☀|gm from below. Please send some.
  Upgraded my lemonade stand. Still lemons, but with ambition. 🍋|Big lemon energy.
  Who parked a taxi on my side of the street?|It looks good there. Leave it a while.
  First rent of my life! It is small and I love it. 🎉|Everybody here began with that one. Congratulations!
  The harbour smells of fish and opportunity today. 🎣|Mostly fish.
  I counted nine windows with light at midnight. Go to sleep, people. 🌙|Says who, awake, counting.
  Our clan wants a bigger house. We have voted. Four times. 🤝|Who won?|Lunch.
  Took the long way home, around the lake. No regrets. 🏞|The ducks asked after you.
  Does anybody else name their buildings?|The gym is called Gerald.|Of course it is.
  Bought the plot next to mine. Now I am my own neighbour. 🏡|Quiet fellow?|Terrible singer.
  Clouds over Downtown, but the towers do not seem to mind. ☁|They have seen worse. They have seen Mondays.
  Ask me anything about bricks. 🧱|How many make a home?|One more than you have.
  New here? Collect your rent before you spend it. Learned that one slowly.|Adding: never shop hungry. I own three restaurants. 🍽
  The traffic lights and I had a long talk this morning. 🚗|Did they turn?|Eventually.
  Evening walk through the old streets. So much is new. 🌃|Come by, the porch light is on.
  My accountant is a pigeon. He is very firm about crumbs.|Mine is a gull. He takes a cut. 💸
  Painted the front door red. Rent feels faster.|That is science. 🧪
  Anyone up for a race around the block? 🏁|With cars or with shopping?|Yes.
  A stranger waved at my house today. I waved back from the roof. 👋|That was me! Lovely roof.
  Saving up for a tower. Currently own the lift music. 🎵|Every tower starts with a hum.
  Beach report: sand present, sea wet, ice cream nearly gone. 🏖|On my way. Hold the nearly.
  The park bench on my corner now has regulars. 🌳|We call it the upper house.
  Thinking of moving closer to the market.|Do it. You will smell bread at five.|That is a yes, then.
  Storm last night, one loose tile. The tile has been promoted to doorstop. ⛈|Fair career.
  Small city fact: every block has someone who waters everybody's plants.|Found you. 🌿
  Just looking at the map before bed. What a place we made. 🗺|Zoom out once more. It gets better.
  Today I own more trees than chairs. 🌳|Sit under the trees, then.
  Warm bread at the corner until it is gone. It is always gone. 🍞|I heard "until" and ran.
  My shop sold nothing for an hour, then everything in ten minutes.|That was us. We travel in herds. 🐂
  Is a second garden too much garden?|No such measure exists. 🌸
  The new neighbours built their roof first. I admire the optimism. 🏗|It was raining. It worked.
  Good night from the lighthouse side of town. ✨|Good night. Leave one lamp on for the late trams.`
  .trim()
  .split('\n')
  .map((talk) => talk.trim().split('|'));

/** Sometimes an AI player starts a conversation, and another one answers the next time. */
export async function chatter(call: Call, dice: Dice) {
  const recent = await call.all<{ player: string; body: string }>`select player, body from chat_messages
    order by id desc limit 60`;
  const people = (await aiPlayersOf(call)).filter((neighbour) => !neighbour.is_bot);
  const [last, before] = recent;
  const talk = TALKS.find((lines) => lines.includes(last?.body ?? ''));
  const position = talk ? talk.indexOf(last?.body ?? '') + 1 : 0;
  const answer = talk?.[position];
  if (!answer && dice() < 0.75) return;
  const fresh = TALKS.flatMap(([opening = '']) =>
    recent.some(({ body }) => body === opening) ? [] : [opening],
  );
  const line = answer ?? pick(fresh, dice);
  const speaker =
    (position > 1 && people.find(({ id }) => id === before?.player)) ||
    pick(
      people.filter(({ id }) => id !== last?.player),
      dice,
    );
  if (!line || !speaker) return;
  await checkIn(call, speaker);
  await say(call, speaker, line);
}
