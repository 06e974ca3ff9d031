import { observer } from 'mobx-react-lite';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { ReadingColumn } from '../../components/ReadingColumn';
import { TalonView } from '../../components/TalonView';
import { useHasArrived } from '../../overlay/useHasArrived';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import type { UserType } from '../UserType';
import type { LeadersModel } from './LeadersModel';
import { LeadersSelfView } from './LeadersSelfView';
import { LeadersUserView } from './LeadersUserView';

interface LeadersViewProps {
  readonly model: LeadersModel;
  readonly viewer: { readonly user: UserType };
  readonly onPress: (id: number) => void;
}

/** The leaderboard. In the prestige league, the user's own place is shown above it. */
export const LeadersView = observer(function LeadersView({ model, viewer, onPress }: LeadersViewProps) {
  // The list is drawn after the window has opened. Drawing it earlier would disturb the opening animation.
  const hasArrived = useHasArrived();
  const { isLoading, loadError, leaders, isMaxRating, currentLeague } = model;
  const { user } = viewer;
  const texts = LanguageTranslations;
  const message = (text: string) => <Text style={[styles.message, Styles.fonts.font_16]}>{text}</Text>;
  const content = () => {
    if (isLoading || !hasArrived) {
      return (
        <View style={styles.loading} role="status" aria-busy>
          <ActivityIndicator size="large" color={Colors.secondary} aria-label={texts.LOADING_LABEL} />
        </View>
      );
    }
    if (loadError) return message(texts.LOADING_LABEL_ERROR);
    if (leaders.length === 0) {
      return (
        <View style={styles.nothing}>
          <TalonView />
          {message(texts.LEADERS_LABEL_NO_DATA)}
        </View>
      );
    }
    const list = { totalUsers: leaders.length, isMaxRating };
    return (
      <>
        {!user.isGuest && currentLeague === '2' && (
          <LeadersSelfView
            user={user}
            index={leaders.findIndex(({ id }) => id === user.id)}
            onPress={() => onPress(user.id!)}
            {...list}
          />
        )}
        {leaders.map((leader, index) => (
          <LeadersUserView
            key={leader.id}
            user={leader}
            index={index}
            isSelf={leader.id === user.id}
            onPress={() => onPress(leader.id!)}
            {...list}
          />
        ))}
      </>
    );
  };
  return <ReadingColumn style={styles.container}>{content()}</ReadingColumn>;
});

const styles = StyleSheet.create({
  container: { gap: 8, paddingTop: 16 },
  nothing: { alignItems: 'center', paddingTop: 32 },
  message: { paddingVertical: 32, textAlign: 'center', color: Colors.secondary },
  loading: { height: 200, alignItems: 'center', justifyContent: 'center' },
});
