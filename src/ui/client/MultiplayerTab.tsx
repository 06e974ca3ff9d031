import { observer } from 'mobx-react-lite';
import { type ComponentRef, type ReactNode, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { clamp } from '../../core/utils/NumberUtils';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { fade } from '../../platform/animation';
import { Glyph } from '../components/Glyph';
import { HeaderGroup } from '../components/HeaderGroup';
import { PressTarget } from '../components/PressTarget';
import { DisplayModel } from '../display/DisplayModel';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import { type LobbyInput, LobbyView } from './lobby/LobbyView';
import type { TableList } from './lobby/TableListView';
import { UserAvatarView } from './UserAvatarView';

interface MultiplayerTabProps {
  readonly tab: {
    readonly lobby: LobbyInput;
    /** The panel with the user's account. */
    readonly cabinetView: ReactNode;
    /** Whether the account panel stays visible above the list of tables. */
    readonly isAlwaysExpanded: boolean;
    /** Whether there is news about the app that the user has not read yet. */
    readonly isChangelogHighlighted: boolean;
    readonly onBack: () => void;
  };
}

/**
 * The part of the home screen for online play: the user's account and the tables. On phones, the list of
 * tables can slide over the account panel.
 */
export const MultiplayerTab = observer(function MultiplayerTab({ tab }: MultiplayerTabProps) {
  const { lobby, cabinetView, isAlwaysExpanded, onBack } = tab;
  return isAlwaysExpanded ? (
    <View style={styles.expanded}>
      {cabinetView}
      <LobbyView lobby={lobby} />
      <PressTarget
        onPress={onBack}
        hitSlop={Styles.hitSlop}
        style={[styles.back, { left: DisplayModel.safeAreaLeft, top: DisplayModel.safeAreaTop }]}
      >
        <Glyph name="md-chevron-back" size={24} color={Colors.text} />
        <Text style={[Styles.fonts.font_16, styles.backText]}>{LanguageTranslations.HOME_SCREEN_BACK}</Text>
      </PressTarget>
    </View>
  ) : (
    <CollapsibleTab tab={tab} />
  );
});

/** The scroll offsets, in points, between which the user's picture fades into the header. */
const AVATAR_FADE = { from: 50, to: 100 };

const CollapsibleTab = observer(function CollapsibleTab({ tab }: MultiplayerTabProps) {
  const { lobby, cabinetView, isChangelogHighlighted, onBack } = tab;
  const { username, avatar, isGuest } = lobby.user;
  const list = useRef<TableList>(null);
  const picture = useRef<ComponentRef<typeof View>>(null);
  const showPicture = (offset: number) => {
    const { from, to } = AVATAR_FADE;
    fade(picture.current, clamp((offset - from) / (to - from), 0, 1));
  };
  return (
    <View style={styles.container}>
      <HeaderGroup
        backgroundStyle={styles.header}
        title={{ text: username || LanguageTranslations.TAB_MULTIPLAYER_TITLE, color: 'white' }}
        left={[{ icon: { name: 'md-chevron-back', family: 'IONICONS' }, callback: onBack }]}
        right={
          isGuest
            ? []
            : [
                {
                  label: username,
                  callback: () => list.current?.scrollTo({ y: 0, animated: true }),
                  component: (
                    <View ref={picture} style={styles.picture}>
                      {isChangelogHighlighted && <Glyph name="bulb" size={12} color={Colors.action} />}
                      <UserAvatarView size={24} useBorder username={username} avatar={avatar} />
                    </View>
                  ),
                },
              ]
        }
      />
      <LobbyView ref={list} lobby={lobby} cabinet={cabinetView} onScroll={showPicture} />
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flex: 1, backgroundColor: 'white' },
  expanded: { flex: 1, paddingTop: 40, backgroundColor: 'white' },
  header: { backgroundColor: Colors.text },
  picture: { flexDirection: 'row', alignItems: 'center', gap: 4, opacity: 0 },
  back: { position: 'absolute', flexDirection: 'row', alignItems: 'center', padding: 8 },
  backText: { color: Colors.text },
});
