/*
 * Passes the log's lines to `SpokenLog`. As an observer, it renders again when `PlayLog` replaces
 * its `lines` array.
 */
import { observer } from 'mobx-react-lite';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { SpokenLog } from '../../platform/SpokenLog';
import type { PlayLog } from './PlayLog';

export const PlayLogView = observer(({ log }: { log: PlayLog }) => (
  <SpokenLog label={LanguageTranslations.PLAY_LOG_LABEL} lines={log.lines} />
));
