/*
 * Answers the deals from standard input one at a time. `readDeal` turns a line into a round, and
 * `advise` validates it and builds the hint classes around it. A finished deal yields its result,
 * a committed drop yields the final bid, and other phases go through `HintModel`. A line that
 * fails is reported on standard error and doesn't keep the following ones from being answered.
 */
import { createInterface } from 'node:readline';
import { escapeInvisible } from '../server/log';
import { Convention } from '../src/core/model/Convention';
import { ConventionName } from '../src/core/model/ConventionName';
import { RoundPhase } from '../src/core/model/RoundPhase';
import { UserAction } from '../src/core/model/UserAction';
import * as StateUtils from '../src/core/utils/StateUtils';
import * as StateValidateUtils from '../src/core/utils/StateValidateUtils';
import * as TranslateUtils from '../src/core/utils/TranslateUtils';
import * as SavedGame from '../src/modules/game/SavedGame';
import type { HintItem } from '../src/modules/round/HintData';
import { HintModel } from '../src/modules/round/HintModel';
import { CheatHintProvider } from '../src/modules/round/provider/CheatHintProvider';
import { HintProvider } from '../src/modules/round/provider/HintProvider';
import { RulesGuard } from '../src/modules/round/provider/RulesGuard';
import { printUsage } from './usage';

printUsage(`
Reads deals from standard input, one per line, and prints what the bots would do next and why.

A deal is written as the app stores it. A saved game or the text of a problem report works, too. A card is a number: ten
times the suit (0 to 3 for spades, clubs, diamonds, hearts) plus the face (0 to 7 for seven to ace). The convention and the
number of players can be given as arguments:

  echo '{"deal":[[4,5,6,7,16,17,25,26,27,30],[0,1,2,10,11,12,20,21,31,32],[3,13,14,22,23,33,34,35,36,37],[15,24]],"first_round":0,"start_bid":"006","trade":[null,null,null],"trade_highest":[null,null,null],"trade_reply":[null,null,null],"turns":[]}' | npm run -s advise -- Rostov 3
`);

// The rules for a deal that is given on its own. Saved games and problem reports contain their rules.
const [name = 'Sochi', numPlayers = '3'] = process.argv.slice(2);
/**
 * `find` gives the name its proper type, or undefined if there is no such convention. A wrong name
 * thus ends the program before any deal is read.
 */
const preset = ConventionName.ALL.find((each) => each === name);
if (!preset) throw new Error(`Unknown rules: ${name}`);
const convention = new Convention({
  ...Convention.createDefault(preset),
  numPlayers: Number(numPlayers),
});

/**
 * The answer that is due in each phase, which `HintModel` has to be told. The four phases of card
 * play all ask for a move. A phase without an entry becomes `NONE` in `advise`.
 */
const QUESTIONS: Readonly<Record<RoundPhase, UserAction>> = {
  [RoundPhase.TRADE_START]: UserAction.BID,
  [RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED]: UserAction.DROP,
  [RoundPhase.TRADE_REPLY_CYCLE_START]: UserAction.BID_REPLY,
  [RoundPhase.TRADE_REPLY_PHASE_SELECT]: UserAction.PHASE_SELECT,
  [RoundPhase.WHIST_OPEN]: UserAction.MOVE,
  [RoundPhase.WHIST_CLOSED]: UserAction.MOVE,
  [RoundPhase.MISERE]: UserAction.MOVE,
  [RoundPhase.PASSOUT]: UserAction.MOVE,
};

for await (const line of createInterface({ input: process.stdin })) {
  try {
    // Waiting for each answer keeps the output in the order of the input.
    console.log(await advise(line));
  } catch (error) {
    // Sets the code without exiting, so the remaining lines still get their answers.
    process.exitCode = 1;
    // The report may come from a stranger, and a terminal would execute control characters in it.
    console.error(escapeInvisible((error as Error).message));
  }
}

/** Reads a deal from JSON. In a saved game or a problem report, finds the deal that is being played. */
function readDeal(record: string) {
  const data = JSON.parse(record);
  // A problem report holds the saved game under `game`; in the other formats, the record itself is
  // what is needed.
  const game = data.game ?? data;
  // Saved games have a `history`, a deal on its own doesn't. Such a deal is read with the rules
  // from the arguments.
  if (!('history' in game)) return StateUtils.deserialize(game, convention);
  if (!game.round) throw new Error('No deal is in play');
  return StateUtils.deserialize(game.round, SavedGame.rulesOf(game, convention));
}

async function advise(record: string): Promise<string> {
  const round = readDeal(record);
  // The validation returns its error, so it is thrown here for the loop to report.
  const error = StateValidateUtils.validateCreated(round);
  if (error) throw error;
  const guard = new RulesGuard({ state: round });
  const hintProvider = new HintProvider({ round, guard, passMultiplier: 1 });
  if (round.phase === RoundPhase.COMPLETE) {
    const tricks = round.tricks.slice(0, 3).join(', ');
    return `The deal is over: ${round.current_bid.print() || 'all-pass'}, tricks ${tricks}\n`;
  }
  // After the drop, the declarer names the final contract. This is asked of the provider directly,
  // since `QUESTIONS` has no entry for the phase. Without a bid, the advice is to give up.
  if (round.phase === RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED) {
    const { bid, reason } = await hintProvider.provideBidFinal();
    return `${bid?.print() ?? 'give up'}  ${TranslateUtils.toStringEstimateReason(reason)}\n`;
  }
  // The player whose turn it is takes the part of the user, so the hint is meant for whoever has
  // to act next.
  const hints = new HintModel({
    round,
    userPlayer: round.current,
    hintProvider,
    cheatProvider: new CheatHintProvider({ round, guard }),
    enabledFor: QUESTIONS[round.phase] ?? UserAction.NONE,
    // These callbacks would update a screen. Here, the result comes from the return value of
    // `computeHint`.
    showHint: () => {},
    markHint: () => {},
    toggleThrobber: () => {},
  });
  const { hint, cheat_hint, details = [] } = await hints.computeHint();
  const print = ({ value, comment }: HintItem) => `${value}  ${comment}`;
  const lists = details.flatMap(({ label, items }) => [`\n${label}`, ...items.map(print)]);
  // The empty string at the end adds a line break, and `console.log` adds another, so a blank line
  // separates the answers.
  return [print(hint), ...(cheat_hint ? [`\nAll cards known: ${print(cheat_hint)}`] : []), ...lists, ''].join(
    '\n',
  );
}
