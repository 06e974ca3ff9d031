/** The score sheet of one of the games that the rules library uses as examples. */
import { runInAction } from 'mobx';
import { createRoot } from 'react-dom/client';
import { BySide } from '../src/modules/game/BySide';
import { LanguageTranslations } from '../src/modules/locale/LanguageTranslations';
import { DisplayModel } from '../src/ui/display/DisplayModel';
import { PoolScoresView } from '../src/ui/pool/view/PoolScoresView';
import { PoolView } from '../src/ui/pool/view/PoolView';
import { Styles } from '../src/ui/theme/Styles';
import { examples, scoreExample } from '../tests/support/exampleGames';
import { names } from '../tests/support/names';
import { addressOptions } from './support/addressOptions';

const { game, language } = addressOptions({ game: 'pool_3', language: 'ru' });
const locale = language === 'en' ? 'en' : 'ru';
runInAction(() => {
  LanguageTranslations.locale = locale;
  // A large font, because the library shows pictures of this page in a smaller size.
  Styles.isBigger = true;
});

const display = new DisplayModel();
const sheet = scoreExample(examples[game as keyof typeof examples]);
const { convention, resultListBySide, sumScoresBySide } = sheet;
const { numPlayers } = convention;

createRoot(document.getElementById('root')!).render(
  <PoolView
    pool={{
      header: null,
      poolScores: (
        <PoolScoresView
          scores={{
            numPlayers,
            nameBySide: names[locale],
            sumScoresBySide,
            lastScoresBySide: BySide.create(sheet.sides, (side) => resultListBySide[side]!.at(-1)!.score),
          }}
        />
      ),
      // Only the example "pool" shows the final scores. The articles with the other examples explain how to
      // calculate them, so their pictures don't show them yet.
      showScores: game === 'pool',
      isGameComplete: false,
      numPlayers,
      poolLength: convention.pool,
      isLeningrad: convention.name === 'Leningrad',
      nameBySide: names[locale],
      resultListBySide,
      screenMin: display.screenMin,
      quitGame: () => {},
    }}
  />,
);
