import { observer } from 'mobx-react-lite';
import { Config } from '../../common/Config';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { HeaderGroup } from '../components/HeaderGroup';
import { AboutScreen } from '../home/AboutScreen';
import { Colors } from '../theme/Colors';
import type { NavigationContext } from './NavigationContext';

interface AboutScreenDependencies extends Pick<NavigationContext, 'registerComponent' | 'popScreen'> {
  readonly provideFeedback: () => void;
}

/**
 * The screen with information about the app and, if there is a support address, a button for writing to it.
 */
export class AboutScreenContext {
  readonly dependencies: AboutScreenDependencies;

  constructor(dependencies: AboutScreenDependencies) {
    this.dependencies = dependencies;
    dependencies.registerComponent('ABOUT', <AboutScreen header={<this.Header />} />);
  }

  readonly Header = observer(() => {
    const { popScreen, provideFeedback } = this.dependencies;
    const color = Colors.text;
    return (
      <HeaderGroup
        title={{ text: LanguageTranslations.HEADER_ABOUT, color }}
        left={[
          { icon: { name: 'md-chevron-back', family: 'IONICONS' }, color, callback: () => void popScreen() },
        ]}
        right={
          Config.SUPPORT_EMAIL
            ? [{ icon: { name: 'md-mail', family: 'IONICONS' }, color, callback: provideFeedback }]
            : []
        }
      />
    );
  });
}
