import type { Late } from '../../core/utils/Late';
import type { HomeFeatures } from '../home/HomeFeatures';
import type { FeaturesContext } from './FeaturesContext';

/**
 * The features as the home screen knows them from its first moment. What is not there yet has its first value or no
 * place on the screen, and what is asked of it waits until it is there.
 */
export function homeDoors(features: Late<FeaturesContext>): HomeFeatures {
  const home = () => features.now?.home;
  return {
    get reward() {
      return home()?.reward;
    },
    get energyView() {
      return home()?.energyView;
    },
    get showKnowledge() {
      return home()?.showKnowledge;
    },
    get navStats() {
      return home()?.navStats;
    },
    get navAbout() {
      return home()?.navAbout;
    },
    get isDev() {
      return home()?.isDev ?? false;
    },
  };
}
